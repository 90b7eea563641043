import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker'
import { Platform } from 'react-native'

export type { ImagePickerAsset }

/** Asks whether the app may see her photos, but only on an iPhone: Android's picker needs no permission. */
export const mayPickPhotos = async (): Promise<boolean> =>
  Platform.OS !== 'ios' || (await requestMediaLibraryPermissionsAsync()).granted

/** Opens the picker. There are no photos if she closes it without choosing any. */
export async function pickPhotos(options: ImagePickerOptions = {}): Promise<ImagePickerAsset[]> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality: 1, ...options })
  return assets ?? []
}
