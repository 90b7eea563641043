import { useEffect, useEffectEvent } from 'react'
import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  type PhotoPurpose,
  pickPhotos,
  takeLostPhotos,
} from '@/platform/photo-picker'

type Options = ImagePickerOptions & {
  purpose: PhotoPurpose
  onPick(photos: ImagePickerAsset[]): unknown
  onError(error: unknown): void
}

/**
 * Returns a function that lets her choose photos. If Android ended the app meanwhile, `onPick` gets them once she is
 * back on this screen.
 */
export function usePhotoPicker({ purpose, onPick, onError, ...options }: Options): () => Promise<void> {
  const take = async (choosing: Promise<ImagePickerAsset[]>) => {
    try {
      const photos = await choosing
      if (photos.length > 0) await onPick(photos)
    } catch (error) {
      onError(error)
    }
  }
  const takeLost = useEffectEvent(() => take(takeLostPhotos(purpose)))
  useEffect(() => void takeLost(), [])
  return () => take(pickPhotos(purpose, options))
}
