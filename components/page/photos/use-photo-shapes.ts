import { useEffect, useSyncExternalStore } from 'react'
import { measurePhoto } from '@/platform/photo-size'
import { createPhotoShapes } from './photo-shapes'

const shapes = createPhotoShapes(measurePhoto)

/** Width by height of all photos whose size is known by now. */
export function usePhotoShapes(photos: { image_url: string }[]): ReadonlyMap<string, number> {
  useEffect(() => shapes.request(photos.map(({ image_url }) => image_url)), [photos])
  return useSyncExternalStore(shapes.subscribe, shapes.get)
}
