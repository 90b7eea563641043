import AsyncStorage from '@react-native-async-storage/async-storage'
import { setBadgeCountAsync } from 'expo-notifications'
import { Platform } from 'react-native'

/** Says whether the icon shows a number. The system can't tell, and many phones never show one. */
const key = 'iconHasNumber'

/**
 * Shows the number on the app's icon. For a 0, Android also removes every notification of the app, her reminders among
 * them, so it only hears of one when there is a number to take away.
 */
export async function setBadge(count: number): Promise<void> {
  if (count > 0) await AsyncStorage.setItem(key, String(await setBadgeCountAsync(count)))
  else if (Platform.OS !== 'android' || (await AsyncStorage.getItem(key)) === 'true') await clearBadge()
}

export async function clearBadge(): Promise<void> {
  await setBadgeCountAsync(0)
  // If the phone still remembers the number, the next 0 only does the same again.
  await AsyncStorage.removeItem(key).catch(() => {})
}
