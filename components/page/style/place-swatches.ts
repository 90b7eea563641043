/** Between swatches, and between their rows. */
export const SWATCH_GAP = 2

type Placed = { x: number; width: number }

export type PlacedRow<Swatch> = {
  swatches: (Placed & { swatch: Swatch })[]
  dividers: Placed[]
  captions: (Placed & { text: string })[]
  width: number
}

/** Where everything in a row of swatches stands, in points from its start. Lines divide the groups. */
export function placeSwatches<Swatch>(
  groups: { swatches: Swatch[]; caption?: string }[],
  size: number,
): PlacedRow<Swatch> {
  const row: PlacedRow<Swatch> = { swatches: [], dividers: [], captions: [], width: 0 }
  let x = 0
  for (const { swatches, caption } of groups.filter(group => group.swatches.length > 0)) {
    if (x > 0) {
      const width = Math.round(0.2 * size)
      row.dividers.push({ x, width })
      x += width + SWATCH_GAP
    }
    const start = x
    for (const swatch of swatches) {
      row.swatches.push({ swatch, x, width: size })
      x += size + SWATCH_GAP
    }
    row.width = x - SWATCH_GAP
    if (caption) row.captions.push({ text: caption, x: start, width: row.width - start })
  }
  return row
}
