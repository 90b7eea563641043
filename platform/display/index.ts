import { DeviceType, getDeviceTypeAsync } from 'expo-device'
import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'
import { Appearance, StatusBar } from 'react-native'
import type { Display } from './types'

export const display: Display = {
  async prepare() {
    Appearance.setColorScheme('light')
    // Otherwise every `StatusBar` that a screen mounts would turn clock and battery white, and they would stay so.
    StatusBar.setBarStyle('dark-content')
    // The manifest keeps every device upright at first, so tablets have to be released.
    if ((await getDeviceTypeAsync()) === DeviceType.PHONE) await lockAsync(OrientationLock.PORTRAIT_UP)
    else await unlockAsync()
  },
}
