import type { Block } from './menu-blocks'

const cardHeight = 70
const titleHeight = 60

/** A block keeps its height as long as it has the same number of entries. */
export const heightKey = ({ menu_id, entries }: Block) => `${menu_id}/${entries.length}`

/**
 * Finds the blocks that are more than a screen away, with the height of their cards. Those cards aren't drawn, which
 * keeps a long menu fast.
 */
export function farBlocks(
  blocks: Block[],
  measured: Record<string, number>,
  scrolled: number,
  windowHeight: number,
): Map<number, number> {
  const sized = blocks.map(block => ({
    id: block.menu_id,
    height: measured[heightKey(block)] ?? block.entries.length * cardHeight,
  }))
  const total = sized.reduce((sum, { height }) => sum + titleHeight + height, 0)
  // After a search the list may be shorter than she had scrolled.
  const from = Math.min(scrolled, total) - windowHeight
  const to = from + 3 * windowHeight
  let end = 0
  const far = sized.filter(({ height }) => {
    const start = end
    end += titleHeight + height
    return end < from || start > to
  })
  return new Map(far.map(({ id, height }) => [id, height]))
}
