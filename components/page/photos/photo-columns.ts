type Grid = { columns: number; columnWidth: number; gap: number }

/**
 * Places photos below each other in columns, each in the shortest so far. Those whose shape isn't known yet are left
 * out.
 */
export function toPhotoColumns<Photo extends { image_url: string }>(
  photos: Photo[],
  shapes: ReadonlyMap<string, number>,
  { columns, columnWidth, gap }: Grid,
): { photo: Photo; height: number }[][] {
  const grid = Array.from({ length: columns }, () => ({
    bottom: 0,
    tiles: [] as { photo: Photo; height: number }[],
  }))
  for (const photo of photos) {
    const shape = shapes.get(photo.image_url)
    if (!shape) continue
    const height = columnWidth / shape
    const column = grid.reduce((shortest, other) => (other.bottom < shortest.bottom ? other : shortest))
    column.tiles.push({ photo, height })
    column.bottom += height + gap
  }
  return grid.map(({ tiles }) => tiles)
}
