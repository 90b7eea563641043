import AsyncStorage from '@react-native-async-storage/async-storage'

import { parseJson } from '@/utils/records'
import { logAppError } from './log'

/** What the phone keeps under this key: undefined when there is nothing, or nothing readable. */
export async function readEntry(key: string): Promise<unknown> {
  try {
    return parseJson(await AsyncStorage.getItem(key))
  } catch (error) {
    void logAppError(error, 'readEntry', 'deviceStore', null, { key })
  }
}

export const writeEntry = (key: string, value: unknown): Promise<void> =>
  AsyncStorage.setItem(key, JSON.stringify(value))

/** Keeps a copy of what the server has. Without it the next screen only opens more slowly, so a failure is just logged. */
export async function cacheEntry(key: string, value: unknown): Promise<void> {
  try {
    await writeEntry(key, value)
  } catch (error) {
    void logAppError(error, 'cacheEntry', 'deviceStore', null, { key })
  }
}

/** Forgets copies that no longer hold. */
export async function dropEntries(keys: string[]): Promise<void> {
  try {
    await AsyncStorage.multiRemove(keys)
  } catch (error) {
    void logAppError(error, 'dropEntries', 'deviceStore', null, { keys })
  }
}

/** Nothing of the account stays. */
export const emptyDeviceStore = (): Promise<void> => AsyncStorage.clear()
