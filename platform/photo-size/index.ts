import { Image } from 'expo-image'
import type { MeasurePhoto } from './types'

/** Takes a small copy, and leaves the file where the picture that is drawn later finds it. */
export const measurePhoto: MeasurePhoto = async url => {
  const photo = await Image.loadAsync(url, { maxWidth: 400, maxHeight: 400 })
  const { width, height } = photo
  photo.release()
  return { width, height }
}
