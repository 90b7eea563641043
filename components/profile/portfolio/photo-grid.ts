import { touchSize } from '@/constants/layout'
import { toPhotoColumns } from '../../page/photos/photo-columns'

type Photo = { image_url: string }

/**
 * Places photos in two columns, up to the first one whose shape isn't known yet. So later ones only appear below, and
 * nothing moves under her finger. What is no address of a photo gets a square, where she can delete it.
 */
export function toGrid<Shown extends Photo>(
  photos: Shown[],
  measured: ReadonlyMap<string, number>,
  size: { columnWidth: number; gap: number },
) {
  /** In a lower tile she couldn't press the menu. */
  const flattest = size.columnWidth / touchSize
  const shapes = new Map<string, number>()
  for (const { image_url } of photos) {
    const shape = /^\s*https?:/i.test(image_url) ? measured.get(image_url) : 1
    if (shape === undefined) break
    shapes.set(image_url, Math.min(shape, flattest))
  }
  return toPhotoColumns(photos, shapes, { columns: 2, ...size })
}
