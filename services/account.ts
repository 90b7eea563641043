import AsyncStorage from '@react-native-async-storage/async-storage'
import { client, type Row } from './data-client'
import type { Database } from './database.types'
import { cacheEntry, dropEntries, readEntry } from './device-store'
import { failure, logAppError } from './log'

/** Her own row: name, picture, settings. Null while an account has none. */
export async function fetchUser(userId: string): Promise<Row<'users'> | null> {
  const { data, error } = await client.from('users').select('*').eq('user_id', userId).maybeSingle()
  if (error) throw failure(error, 'fetchUser', 'account', userId)
  return data
}

/** Fails when she has no row. */
export async function changeUser(
  userId: string,
  fields: Database['api']['Tables']['users']['Update'],
): Promise<void> {
  await client.from('users').update(fields).eq('user_id', userId).select('user_id').single().throwOnError()
}

/**
 * Notes on the phone who is signed in. Most entries of the device store carry no user id, so those of another
 * account go first, before anything reads them. True when there was another one.
 */
export async function rememberUser(userId: string): Promise<boolean> {
  try {
    const last = await AsyncStorage.getItem('lastUserId')
    const isAnother = last !== null && last !== userId
    if (isAnother) await AsyncStorage.clear()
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
export const forgetUser = () => dropEntries(['userId'])

/** Only a row that says so, or no row, leads to onboarding. Without an answer the last one for this user counts. */
export async function checkOnboardStatus(
  userId: string,
  reading: Promise<Row<'users'> | null>,
): Promise<boolean> {
  try {
    const user = await reading
    const onboarded = user?.onboard === true
    if (onboarded) await cacheEntry('onboardedUserId', userId)
    return onboarded
  } catch (error) {
    void logAppError(error, 'checkOnboardStatus', '_layout', userId)
    if ((await readEntry('onboardedUserId')) === userId) return true
    throw error
  }
}
