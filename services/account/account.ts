import {
  dropEntries,
  emptyDeviceStore,
  readEntry,
  readText,
  writeEntry,
  writeText,
} from '../backend/device-store'
import { keptUnder } from '../backend/last-answer'
import { logAppError } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import type { Database } from '../database.types'
import type { Design } from '../page/design'

const operation = operationsOf('account')

export type User = Row<'users'> & {
  /** Null until she opens her page for the first time. */
  design: Design | null
}

/** Her own row, with name, picture and settings, and the design of her page. Null if the account has none yet. */
export const fetchUser = (userId: string): Promise<User | null> =>
  operation('fetchUser', { userId }, async () => {
    const { data } = await supabase
      .from('users')
      .select('*, design:templates(*)')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Of her row, the phone only remembers whether she can take payments. */
export const lastReadiness = keptUnder<Row<'users'> | null, boolean>(
  'stripeEnabled',
  stored => (typeof stored === 'boolean' ? stored : undefined),
  user => user?.stripe_enabled === true,
)

/** Fails if she has no row. */
export const changeUser = (
  userId: string,
  fields: Database['api']['Tables']['users']['Update'],
): Promise<void> =>
  operation('changeUser', { userId }, async () => {
    await supabase
      .from('users')
      .update(fields)
      .eq('user_id', userId)
      .select('user_id')
      .single()
      .throwOnError()
  })

const halfDeletedKey = 'halfDeletedUserId'

/**
 * Deletes all her data. Her sign-in has to be deleted next, and the phone notes that in case something goes wrong.
 */
export const deleteUser = (userId: string): Promise<void> =>
  operation('deleteUser', { userId }, async () => {
    await writeEntry(halfDeletedKey, userId)
    await supabase.from('users').delete().eq('user_id', userId).throwOnError()
  })

/**
 * Whether her data is deleted but her sign-in isn't. Only a deletion begun on this phone counts, since a new account
 * may have no row yet.
 */
export async function isHalfDeleted(userId: string, reading: Promise<Row<'users'> | null>): Promise<boolean> {
  const user = await reading.catch(() => undefined)
  return user === null && (await readEntry(halfDeletedKey)) === userId
}

const signedInKey = 'userId'

/**
 * Notes who is signed in, or that somebody is about to log out. All windows of a browser share this note, and messages
 * that arrive in the background go by it.
 */
export const noteSignedIn = (userId: string | null): Promise<void> =>
  userId ? writeText(signedInKey, userId) : dropEntries([signedInKey])

export const isNotedAsSignedIn = async (userId: string): Promise<boolean> =>
  (await readText(signedInKey)) === userId

/**
 * Notes on the phone who is signed in. Most entries there don't say whose they are, so unless she was also the last
 * user, all of them are deleted first. Returns whether that happened.
 */
export async function rememberUser(userId: string): Promise<boolean> {
  const last = await readText('lastUserId')
  // If it can't be read, that is for the next start to find out.
  const isAnother = last !== undefined && last !== userId
  try {
    if (isAnother) {
      await emptyDeviceStore()
      await writeText('lastUserId', userId)
    }
    await noteSignedIn(userId)
    return isAnother
  } catch (error) {
    void logAppError(error, 'initialize', '_layout', userId)
    return true
  }
}

/** Nobody is signed in any more, so messages that arrive in the background belong to nobody. */
export async function forgetUser(): Promise<void> {
  // Her account was deleted, though the app was told that it failed.
  if (await readEntry(halfDeletedKey)) await emptyDeviceStore()
  else await noteSignedIn(null)
}

/** Whether this phone remembers that she has finished onboarding. */
export const isOnboardedHere = async (userId: string): Promise<boolean> =>
  (await readEntry('onboardedUserId')) === userId

/** Whether she has finished onboarding. If the server doesn't answer, what this phone remembers counts. */
export async function checkOnboardStatus(
  userId: string,
  reading: Promise<Row<'users'> | null>,
): Promise<boolean> {
  try {
    const user = await reading
    const onboarded = user?.onboard === true
    if (onboarded) await writeEntry('onboardedUserId', userId)
    return onboarded
  } catch (error) {
    void logAppError(error, 'checkOnboardStatus', '_layout', userId)
    if (await isOnboardedHere(userId)) return true
    throw error
  }
}
