/*
 * Pins the editor's sizes for two phone windows and three larger ones, one of them landscape.
 */
import { expect, test } from 'vitest'
import {
  calculatePreviewTopPosition,
  calculateSectionsPreviewScale,
  calculateSectionsSidePad,
  calculateStylePreviewScale,
  calculateStyleSideInset,
  getEditModeButtonScale,
  getEditModeScale,
} from './preview-sizes'

test.each([
  [390, 844, 1, 1, 0.73, 0.76, 68, 7.8, 9.75],
  [430, 932, 1, 1, 0.73, 0.76, 68, 8.6, 10.75],
  [820, 1180, 1.2083, 1.4167, 0.7592, 0.7892, 78, 20.8708, 41.1917],
  [1180, 820, 1, 1.4006, 0.73, 0.76, 68, 51.65, 97.85],
  [2000, 2732, 1.5, 2, 0.8, 0.83, 90, 60, 101.5],
])('sizes in a window of %i x %i', (width, height, ...sizes) => {
  // Has to keep the order of the numbers in each row, since the two lists are compared by
  // position.
  const found = [
    getEditModeScale(width, height),
    getEditModeButtonScale(width, height),
    calculateStylePreviewScale(width, height),
    calculateSectionsPreviewScale(width, height),
    calculatePreviewTopPosition(24, width, height),
    calculateStyleSideInset(width, height),
    calculateSectionsSidePad(width, height),
  ]
  // Four places are enough: at a width of 820 the growth is 390 / 936, so the first scale is
  // 1.20833.
  expect(found.map(size => Math.round(size * 10_000) / 10_000)).toEqual(sizes)
})
