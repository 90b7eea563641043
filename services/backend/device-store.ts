import AsyncStorage from '@react-native-async-storage/async-storage'

import { parseJson } from '@/utils/records'
import { logAppError } from './log'

/** Entries that the phone had no room for. They last as long as the app runs. */
const unstored = new Map<string, string>()

/** What the phone keeps under this key: undefined when there is nothing, or nothing readable. */
export async function readEntry(key: string): Promise<unknown> {
  try {
    return parseJson(unstored.get(key) ?? (await AsyncStorage.getItem(key)))
  } catch (error) {
    void logAppError(error, 'readEntry', 'deviceStore', null, { key })
  }
}

/** Never fails: with a full store the entry is forgotten when the app ends. */
export async function writeEntry(key: string, value: unknown): Promise<void> {
  const text = JSON.stringify(value)
  try {
    await AsyncStorage.setItem(key, text)
    unstored.delete(key)
  } catch (error) {
    unstored.set(key, text)
    void logAppError(error, 'writeEntry', 'deviceStore', null, { key })
  }
}

/** Forgets copies that no longer hold. */
export async function dropEntries(keys: string[]): Promise<void> {
  for (const key of keys) unstored.delete(key)
  try {
    await AsyncStorage.multiRemove(keys)
  } catch (error) {
    void logAppError(error, 'dropEntries', 'deviceStore', null, { keys })
  }
}

/** Nothing of the account stays. */
export function emptyDeviceStore(): Promise<void> {
  unstored.clear()
  return AsyncStorage.clear()
}
