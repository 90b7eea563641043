/*
 * Checks where the page stands for both tabs and for none.
 */
import { expect, test } from 'vitest'
import { placePreview } from './preview-place'

test.each([
  ['sections', 390, 844, 47, '-37.05 0.76 -13.53'],
  ['style', 390, 844, 47, '0.00 0.73 -31.42'],
  ['sections', 820, 1180, 24, '-45.25 0.79 -58.79'],
  [null, 390, 844, 47, '0.00 1.00 0.00'],
] as const)('the page beside the tab "%s" in %i x %i points', (tab, width, height, statusBar, place) => {
  // In the first row x is 9.75 - 390 * 0.24 / 2 = -37.05.
  const { x, scale, y } = placePreview(tab, { width, height }, { width, height }, statusBar)
  expect([x, scale, y].map(value => value.toFixed(2)).join(' ')).toBe(place)
})
