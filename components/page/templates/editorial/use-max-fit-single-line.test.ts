/*
 * Covers the empty name, both bounds and the rounding to half points, at one fixed width.
 */
import { expect, test } from 'vitest'
import { fitSingleLine } from './use-max-fit-single-line'

test.each([
  ['', 14],
  ['M', 100],
  ['Maya Linde', 53.5],
  ['Maximiliana Konstantinopoulou-Featherst.', 14],
])('the name "%s" is set in %s points', (text, size) =>
  expect(fitSingleLine({ text, minPx: 14, maxPx: 100, width: 347.1 })).toBe(size),
)
