/*
 * Pins places, sizes and turns of the big stars for two windows.
 */
import { expect, test } from 'vitest'
import { placeBigStars } from './stars'

// At 1280 the column is 736 and the margin 272, so the first x is 272 + 0.06 * 736 = 316.16.
test.each([
  ['on a phone', 430, 932, [103.2, 158.44, 180, -16], [348.3, 466, 157.5, 16], [150.5, 773.56, 225, -30]],
  [
    'beside the column of a wide window',
    1280,
    800,
    [316.16, 120, 246.24, -20],
    [904.96, 400, 215.46, 16],
    [235.2, 656, 302.4, -30],
  ],
])('the big stars stand %s', (_, width, height, ...places) => {
  const stars = placeBigStars(width, height).map(({ x, y, outer, turn }) => [x, y, outer, turn])
  expect(stars.map(star => star.map(value => Number(value.toFixed(2))))).toEqual(places)
})
