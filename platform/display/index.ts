import { DeviceType, getDeviceTypeAsync } from 'expo-device'
import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'
import { Appearance } from 'react-native'
import type { Display } from './types'

export const display: Display = {
  async prepare() {
    Appearance.setColorScheme('light')
    // The manifest keeps every device upright at first, so tablets have to be released.
    if ((await getDeviceTypeAsync()) === DeviceType.PHONE) await lockAsync(OrientationLock.PORTRAIT_UP)
    else await unlockAsync()
  },
}
