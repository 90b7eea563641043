import AsyncStorage from '@react-native-async-storage/async-storage'
import { getPendingResultAsync, launchImageLibraryAsync } from 'expo-image-picker'
import { Platform } from 'react-native'
import { expect, test, vi } from 'vitest'
import { pickPhotos, takeLostPhotos } from './photo-picker'

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('expo-image-picker')

const chosen = { canceled: false as const, assets: [{ uri: 'file://chosen', width: 3, height: 2 }] }

test('photos that she chose before Android ended the app only serve the purpose that they were for', async () => {
  Platform.OS = 'android'
  vi.mocked(launchImageLibraryAsync).mockReturnValueOnce(new Promise(() => {}))
  void pickPhotos('price list', {})
  await expect.poll(() => vi.mocked(launchImageLibraryAsync).mock.calls.length).toBe(1)

  // The app starts anew.
  vi.mocked(getPendingResultAsync).mockResolvedValue(chosen)
  expect(await takeLostPhotos('profile picture')).toEqual([])
  expect(await takeLostPhotos('price list')).toEqual(chosen.assets)
})

test('photos that arrived are not lost ones, and a full phone can still pick some', async () => {
  Platform.OS = 'android'
  vi.mocked(launchImageLibraryAsync).mockResolvedValue(chosen)
  vi.mocked(getPendingResultAsync).mockResolvedValue(chosen)
  expect(await pickPhotos('portfolio', {})).toEqual(chosen.assets)
  expect(await takeLostPhotos('portfolio')).toEqual([])

  vi.spyOn(AsyncStorage, 'setItem').mockRejectedValue(new Error('The disk is full'))
  expect(await pickPhotos('portfolio', {})).toEqual(chosen.assets)
})
