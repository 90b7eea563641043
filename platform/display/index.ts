import { DeviceType, getDeviceTypeAsync } from 'expo-device'
import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'
import { Appearance } from 'react-native'
import type { Display } from './types'

export const display: Display = {
  async prepare() {
    Appearance.setColorScheme('light')
    // The manifest holds every device upright from the first moment.
    if ((await getDeviceTypeAsync()) === DeviceType.PHONE) await lockAsync(OrientationLock.PORTRAIT_UP)
    else await unlockAsync()
  },
}
