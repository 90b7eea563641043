import { appointmentsQuery, dayOf } from '@/hooks/data/appointments'
import { queryClient } from '@/hooks/data/query-client'
import { userQuery } from '@/hooks/data/user'
import { checkOnboardStatus, forgetUser, isHalfDeleted, rememberUser } from '@/services/account/account'
import { checkAppVersion, getUpdateScreenPath } from '@/services/backend/app-version'
import { within } from '@/utils/timeout'
import { startClient } from './start-client'

export const firstRouteKey = 'firstRoute'

let updatePostponed = false

/** For when something has changed that the first screen depends on. She is led there if it is another one now. */
export const chooseFirstRouteAgain = (): Promise<void> =>
  startClient.invalidateQueries({ queryKey: [firstRouteKey] })

/** "Later": this run of the app asks no more, and the choice of the first screen goes on. */
export function postponeUpdate(): Promise<void> {
  updatePostponed = true
  return chooseFirstRouteAgain()
}

/** After a start nobody may seem to be signed in for a moment, until the phone's sign-in has been taken up. */
const takingUpSignIn = () => new Promise<null>(resolve => setTimeout(resolve, 100, null))

/**
 * Where she begins. Fails while it can't be told whether she has finished onboarding.
 * A newer choice aborts this one, which then writes nothing any more.
 */
export async function chooseFirstRoute(userId: string | null, signal: AbortSignal): Promise<string> {
  if (!userId) queryClient.clear()

  const reading = userId
    ? within(5_000, queryClient.fetchQuery({ ...userQuery(userId), staleTime: 0 }))
    : takingUpSignIn()
  // It runs beside the version check and is judged after it.
  reading.catch(() => {})
  // The dashboard shows it as soon as it is drawn.
  if (userId) void queryClient.prefetchQuery(appointmentsQuery(userId, dayOf(new Date())))

  const { needsUpdate, isForced, requiredVersion } = await checkAppVersion()
  if (needsUpdate && (isForced || !updatePostponed)) return getUpdateScreenPath(isForced, requiredVersion)

  if (!userId) await reading
  if (signal.aborted) throw new Error('A newer choice of the first screen has begun.')
  if (!userId) {
    await forgetUser()
    return '/(auth)/intro'
  }
  if (await rememberUser(userId)) {
    queryClient.removeQueries({ predicate: ({ queryKey: [, owner] }) => owner !== userId })
  }
  // There she can finish the deletion.
  if (await isHalfDeleted(userId, reading)) return '/main/dashboard/(cards)/settings'
  return (await checkOnboardStatus(userId, reading)) ? '/main/(tabs)/dashboard' : '/(onboard)/profile-info'
}
