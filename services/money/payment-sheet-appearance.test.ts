/*
 * Checks `toStripeHex` on the notations it accepts, on alpha blending and clamping, and on input
 * that ends in the fallback. For '#11223380', red is 17 × 128/255 + 127 ≈ 135.5, so 136 or 88 in
 * hex.
 */
import { expect, test } from 'vitest'
import { toStripeHex } from './payment-sheet-appearance'

test.each([
  ['AbC', '#AAbbCC'],
  ['#1A1A1A', '#1A1A1A'],
  ['#11223380', '#889099'],
  ['ff000000', '#ffffff'],
  ['rgba(118, 118, 128, 0.08)', '#f4f4f5'],
  ['rgba(118, 118, 128, 0.12)', '#efeff0'],
  ['RGB(10,20,30)', '#0a141e'],
  ['rgba(0,0,0,.5)', '#808080'],
  ['rgba(300, 0, 0, 1)', '#ff0000'],
  ['rgba( 0,0,0,0.5)', 'fallback'],
  ['#abcd', 'fallback'],
  ['salmon', 'fallback'],
  ['', 'fallback'],
])('%s is %s over white', (color, opaque) => {
  expect(toStripeHex(color, 'fallback')).toBe(opaque)
})
