import AsyncStorage from '@react-native-async-storage/async-storage'
import { dropEntries, emptyDeviceStore, readEntry, writeEntry } from '../backend/device-store'
import { logAppError } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import type { Database } from '../database.types'

const operation = operationsOf('account')

/** Her own row: name, picture, settings. Null while an account has none. */
export const fetchUser = (userId: string): Promise<Row<'users'> | null> =>
  operation('fetchUser', { userId }, async () => {
    const { data } = await supabase
      .from('users')
      .select('*')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Fails when she has no row. */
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
 * Deletes everything that the data service knows about her. Her sign-in has to be deleted next, so the phone notes
 * that.
 */
export const deleteUser = (userId: string): Promise<void> =>
  operation('deleteUser', { userId }, async () => {
    await writeEntry(halfDeletedKey, userId)
    await supabase.from('users').delete().eq('user_id', userId).throwOnError()
  })

/**
 * Her data is deleted but her sign-in isn't. Only a deletion begun on this phone counts: a new account may have no row
 * yet.
 */
export async function isHalfDeleted(userId: string, reading: Promise<Row<'users'> | null>): Promise<boolean> {
  const user = await reading.catch(() => undefined)
  return user === null && (await readEntry(halfDeletedKey)) === userId
}

/**
 * Notes on the phone who is signed in. Most entries of the device store carry no user id, so those of another
 * account go first, before anything reads them. True unless she was the last one here: after a log-out something may
 * still have been on its way into the store.
 */
export async function rememberUser(userId: string): Promise<boolean> {
  try {
    const last = await AsyncStorage.getItem('lastUserId')
    const isAnother = last !== userId
    if (isAnother) await emptyDeviceStore()
    await AsyncStorage.multiSet([
      ['lastUserId', userId],
      ['userId', userId],
    ])
    return isAnother
  } catch (error) {
    void logAppError(error, 'initialize', '_layout', userId)
    return true
  }
}

/** From now on messages that arrive in the background belong to nobody. */
export async function forgetUser(): Promise<void> {
  // Her account is gone, though its deletion seemed to fail.
  if (await readEntry(halfDeletedKey)) await emptyDeviceStore()
  else await dropEntries(['userId'])
}

/** Only a row that says so, or no row, leads to onboarding. Without an answer the last one for this user counts. */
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
    if ((await readEntry('onboardedUserId')) === userId) return true
    throw error
  }
}
