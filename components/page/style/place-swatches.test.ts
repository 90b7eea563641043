/*
 * Follows one row through `placeSwatches`, with an empty group in the middle that must leave
 * neither a line nor a gap.
 */
import { expect, test } from 'vitest'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { placeSwatches } from './place-swatches'

const swatches = (count: number) =>
  Array.from({ length: count }, (_, place) => ({
    id: String(place),
    name: '',
    colors: getColorSchemeById('light'),
  }))

test('a caption stands under its group, behind the line that divides it from the one before', () => {
  // Two swatches of 40 with gaps of 2 end at 84, where the line begins. It is 0.2 × 40 = 8 wide,
  // so the next group starts at 84 + 8 + 2 = 94. The row ends at 176, without a last gap, which
  // leaves 82 for the caption.
  const row = placeSwatches(
    [{ swatches: swatches(2) }, { swatches: [] }, { swatches: swatches(2), caption: 'from her photo' }],
    40,
  )
  expect(row.dividers).toEqual([{ x: 84, width: 8 }])
  expect(row.captions).toEqual([{ text: 'from her photo', x: 94, width: 82 }])
  expect(row.swatches.map(({ x }) => x)).toEqual([0, 42, 94, 136])
  expect(row.width).toBe(176)
})
