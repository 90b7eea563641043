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
  const squares = photos.filter(({ image_url }) => !/^\s*https?:/i.test(image_url))
  const shapes = new Map([...measured, ...squares.map(({ image_url }): [string, number] => [image_url, 1])])
  const unknown = photos.findIndex(({ image_url }) => !shapes.has(image_url))
  return toPhotoColumns(unknown < 0 ? photos : photos.slice(0, unknown), shapes, { columns: 2, ...size })
}
