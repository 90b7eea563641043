import { appointmentsQuery, dayOf } from '@/hooks/data/appointments'
import { queryClient } from '@/hooks/data/query-client'
import { userQuery } from '@/hooks/data/user'
import { checkOnboardStatus, forgetUser, isHalfDeleted, rememberUser } from '@/services/account/account'
import { checkAppVersion, getUpdateScreenPath } from '@/services/backend/app-version'
import { within } from '@/utils/timeout'
import { startClient } from './start-client'

export const firstRouteKey = 'firstRoute'

let updatePostponed = false

/**
 * Call this when something has changed that the first screen depends on. If it is another screen now, she is taken
 * there.
 */
export const chooseFirstRouteAgain = (): Promise<void> =>
  startClient.invalidateQueries({ queryKey: [firstRouteKey] })

/** "Later": this run of the app asks no more, and the choice of the first screen goes on. */
export function postponeUpdate(): Promise<void> {
  updatePostponed = true
  return chooseFirstRouteAgain()
}

/**
 * Right after the start it can seem for a moment that nobody is signed in, until the phone's sign-in has been restored.
 */
const takingUpSignIn = () => new Promise<null>(resolve => setTimeout(resolve, 100, null))

/**
 * Her first screen. Fails while nobody can tell whether she has finished onboarding. A newer choice aborts this one,
 * which then writes nothing more.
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
