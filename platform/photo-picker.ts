import AsyncStorage from '@react-native-async-storage/async-storage'
import {
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker'
import { Platform } from 'react-native'

export type { ImagePickerAsset, ImagePickerOptions }

/** What the photos are for. */
export type PhotoPurpose = 'profile picture' | 'portfolio' | 'price list'

/** Holds the purpose for as long as the picker is open. */
const openFor = 'photo_picker_open_for'

/** Asks whether the app may see her photos, but only on an iPhone: Android's picker needs no permission. */
export const mayPickPhotos = async (): Promise<boolean> =>
  Platform.OS !== 'ios' || (await requestMediaLibraryPermissionsAsync()).granted

/** Opens the picker. There are no photos if she closes it without choosing any. */
export async function pickPhotos(
  purpose: PhotoPurpose,
  options: ImagePickerOptions,
): Promise<ImagePickerAsset[]> {
  const open = () => launchImageLibraryAsync({ mediaTypes: 'images', quality: 1, ...options })
  // A browser opens the picker only right after a press, so nothing may come first.
  if (Platform.OS !== 'android') return (await open()).assets ?? []
  // A phone without room for this line can still pick photos.
  await AsyncStorage.setItem(openFor, purpose).catch(() => {})
  try {
    return (await open()).assets ?? []
  } finally {
    await AsyncStorage.multiRemove([openFor]).catch(() => {})
  }
}

/**
 * Android may end the app while the picker is open. Returns the photos that she had chosen by then, but only for the
 * purpose that she chose them for: a photo of her price list must not become her profile picture.
 */
export async function takeLostPhotos(purpose: PhotoPurpose): Promise<ImagePickerAsset[]> {
  if (Platform.OS !== 'android' || (await AsyncStorage.getItem(openFor)) !== purpose) return []
  const result = await getPendingResultAsync()
  return (result && 'assets' in result && result.assets) || []
}
