import { captureRef } from 'react-native-view-shot'
import type { TakePicture } from './types'

export const takePicture: TakePicture = view =>
  captureRef(view, { format: 'png', quality: 1, result: 'data-uri' })
