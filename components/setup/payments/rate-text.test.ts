/*
 * Checks that a flat fee reads as cents below 100 and as dollars from 100 on.
 */
import { expect, test } from 'vitest'
import { rateText } from './rate-text'

test.each([
  [2.9, 35, '2.9% + 35¢'],
  [3, 5, '3% + 5¢'],
  [3.5, 100, '3.5% + $1.00'],
])('%s%% and %s cents', (percent, flatFeeCents, text) =>
  expect(rateText({ percent, flatFeeCents })).toBe(text),
)
