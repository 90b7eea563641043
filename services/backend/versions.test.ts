/*
 * Compares versions number by number, in both directions.
 */
import { expect, test } from 'vitest'
import { compareVersions } from './versions'

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10.0', '1.9.9', 1],
  ['1.2.3-beta', '1.2.0', 0],
  ['0.9', '1.0.0', -1],
])('%s against %s: %i', (first, second, result) => {
  expect(compareVersions(first, second)).toBe(result)
  // Negating 0 gives -0, which `toBe` doesn't accept as 0.
  expect(compareVersions(second, first)).toBe(result === 0 ? 0 : -result)
})
