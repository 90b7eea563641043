import type { Block } from './menu-blocks'

const cardHeight = 70
const titleHeight = 60

/** A block is as high as it was, as long as it holds as much as it did. */
export const heightKey = ({ menu_id, entries }: Block) => `${menu_id}/${entries.length}`

/**
 * The blocks that are more than a window's height away from what she sees, each with the height of its cards. They draw
 * none, so that a price list may be long.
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
  // A search may leave less than she had scrolled through.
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
