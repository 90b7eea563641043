import { appointmentsQuery, dayOf } from '@/hooks/data/appointments'
import { keepAnswer } from '@/hooks/data/last-answer'
import { queryClient } from '@/hooks/data/query-client'
import { userQuery } from '@/hooks/data/user'
import { restoreSession } from '@/platform/session'
import {
  checkOnboardStatus,
  forgetUser,
  isHalfDeleted,
  isOnboardedHere,
  rememberUser,
} from '@/services/account/account'
import { checkAppVersion, getUpdateScreenPath } from '@/services/backend/app-version'
import { initializeSupabaseClient } from '@/services/backend/supabase'
import { within } from '@/utils/timeout'
import { startClient } from './start-client'

export const firstRouteKey = 'firstRoute'

let updatePostponed = false

/** Call this when something changes that her first screen depends on. If it is another one now, she is taken there. */
export const chooseFirstRouteAgain = (): Promise<void> =>
  startClient.invalidateQueries({ queryKey: [firstRouteKey] })

/** She has pressed "Later": the app doesn't ask again until its next start, and she goes on to her first screen. */
export function postponeUpdate(): Promise<void> {
  updatePostponed = true
  return chooseFirstRouteAgain()
}

/** On a phone it can seem for a moment that nobody is signed in, until the SDK has restored her sign-in. */
const takingUpSignIn = () => new Promise<null>(resolve => setTimeout(resolve, 100, null))

/** A phone that remembers her can go on without her row after five seconds. Any other has to wait for it. */
async function readUser(userId: string) {
  const reading = queryClient.fetchQuery({ ...userQuery(userId), staleTime: 0 })
  // It may fail before the phone has looked her up.
  reading.catch(() => {})
  return (await isOnboardedHere(userId)) ? within(5_000, reading) : reading
}

/** Asks everything at once that decides on her first screen. */
function askFor(userId: string | null) {
  const reading = userId ? readUser(userId) : takingUpSignIn()
  // Whether it failed matters only once the version has been checked.
  reading.catch(() => {})
  // For the dashboard, so that her day is there as soon as it opens.
  if (userId) void queryClient.prefetchQuery(appointmentsQuery(userId, dayOf(new Date())))
  return { userId, reading, version: checkAppVersion() }
}

/** What was asked before the first choice, for that one alone. Null as soon as it has begun. */
let askedBefore: ReturnType<typeof askFor> | null | undefined

/**
 * Asks before React has drawn anything, if it is already known who is signed in. A failure doesn't matter, because the
 * first choice then asks again.
 */
export async function askEarly(): Promise<void> {
  try {
    const userId = await restoreSession()
    if (!userId) return
    await initializeSupabaseClient()
    if (askedBefore !== null) askedBefore = askFor(userId)
  } catch {}
}

/**
 * The address of her first screen. Fails when it can't find out whether she has finished onboarding. When a newer
 * choice aborts this one, it stores nothing more.
 */
export async function chooseFirstRoute(userId: string | null, signal: AbortSignal): Promise<string> {
  if (!userId) queryClient.clear()
  const { reading, version } = askedBefore?.userId === userId ? askedBefore : askFor(userId)
  askedBefore = null

  const { needsUpdate, isForced, requiredVersion } = await version
  if (needsUpdate && (isForced || !updatePostponed)) return getUpdateScreenPath(isForced, requiredVersion)

  if (!userId) await reading
  if (signal.aborted) throw new Error('A newer choice of the first screen has begun.')
  if (!userId) {
    await forgetUser()
    return '/(auth)/intro'
  }
  if (await rememberUser(userId)) {
    queryClient.removeQueries({ predicate: ({ queryKey: [, owner] }) => owner !== userId })
    // The phone has just forgotten her row as well, if it was read before.
    reading.then(user => keepAnswer(userQuery(userId), user)).catch(() => {})
  }
  // In the settings she can finish deleting her account.
  if (await isHalfDeleted(userId, reading)) return '/main/dashboard/(cards)/settings'
  return (await checkOnboardStatus(userId, reading)) ? '/main/(tabs)/dashboard' : '/(onboard)/profile-info'
}
