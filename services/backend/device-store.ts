import AsyncStorage from '@react-native-async-storage/async-storage'

import { parseJson } from '@/utils/records'
import { logAppError } from './log'

/** Entries that the phone had no room for. They last until the app closes. */
const unstored = new Map<string, string>()

/** Returns what the phone keeps under this key, or undefined if there is nothing readable. */
export const readEntry = async (key: string): Promise<unknown> => parseJson(await readText(key))

/** Never fails. If the phone's storage is full, the entry lasts until the app closes. */
export const writeEntry = (key: string, value: unknown): Promise<void> =>
  writeText(key, JSON.stringify(value))

/** Like `readEntry`, for an entry that is plain text instead of JSON. */
export async function readText(key: string): Promise<string | null | undefined> {
  try {
    return unstored.get(key) ?? (await AsyncStorage.getItem(key))
  } catch (error) {
    void logAppError(error, 'readEntry', 'deviceStore', null, { key })
  }
}

/** Like `writeEntry`, for an entry that is plain text instead of JSON. */
export async function writeText(key: string, text: string): Promise<void> {
  try {
    await AsyncStorage.setItem(key, text)
    unstored.delete(key)
  } catch (error) {
    unstored.set(key, text)
    void logAppError(error, 'writeEntry', 'deviceStore', null, { key })
  }
}

export async function dropEntries(keys: string[]): Promise<void> {
  for (const key of keys) unstored.delete(key)
  try {
    await AsyncStorage.multiRemove(keys)
  } catch (error) {
    void logAppError(error, 'dropEntries', 'deviceStore', null, { keys })
  }
}

/**
 * Deletes everything that the app has stored on this phone, except which notifications were pressed: Android may report
 * an old press again, even after a log-out.
 */
export async function emptyDeviceStore(): Promise<void> {
  unstored.clear()
  const keys = await AsyncStorage.getAllKeys()
  await AsyncStorage.multiRemove(keys.filter(key => key !== 'notificationNavLastKey'))
}
