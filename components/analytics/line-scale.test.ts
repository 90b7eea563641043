/*
 * Checks how touches and amounts map to the chart, for a plot 340 wide that starts at 36.
 */
import { expect, test } from 'vitest'
import { cents } from '@/utils/money'
import { plot, pointAt, rangeOf, xOf, yOf } from './line-scale'

// Eleven points are 34 apart, so 20 is within half a step of the first and 18 is not. `toBe` tells
// -0 from 0, which the second case relies on.
test.each([
  ['the first point', 36, 11, 0],
  ['half a step left of the plot', 20, 11, 0],
  ['farther left', 18, 11, undefined],
  ['between two points', 36 + 1.6 * 34, 11, 2],
  ['the last point', 376, 11, 10],
  ['far right', 394, 11, undefined],
  ['the only point, wherever the finger is', 10, 1, 0],
  ['nothing to touch', 100, 0, undefined],
])('a finger picks %s', (_, x, count, index) => expect(pointAt(x, count, 340)).toBe(index))

test.each([
  ['nothing earned', [0, 0], { bottom: 0, top: 100 }],
  ['cents', [1250, 4201], { bottom: 0, top: 4300 }],
  ['a refund', [-250, 1000], { bottom: -300, top: 1000 }],
])('the scale holds %s', (_, values, range) => expect(rangeOf(values.map(cents))).toEqual(range))

// 36 + 340 / 2 = 206.
test('a single point sits in the middle', () => {
  expect(xOf(0, 1, 340)).toBe(206)
  expect(yOf(cents(0), rangeOf([cents(0)]))).toBe(plot.bottom)
})
