import { Image } from 'react-native'
import type { MeasurePhoto } from './types'

export const measurePhoto: MeasurePhoto = url =>
  new Promise((resolve, reject) => Image.getSize(url, (width, height) => resolve({ width, height }), reject))
