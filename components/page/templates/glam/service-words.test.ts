/*
 * Checks the spelling and size of service words, among them an unlisted and a blank one.
 */
import { expect, test } from 'vitest'
import { fitServiceWord } from './service-words'

// "Henna art" is not in the table: 60 × 195 / 178 rounds to 66, and 1.1 × 66 to 73.
test.each([
  ['beauty', 178, 'Beauty', 60, 76],
  ['beauty', 195, 'Beauty', 66, 83],
  ['LASHES ', 178, 'Lashes', 60, 80],
  ['Henna art', 195, 'Henna art', 66, 73],
  ['  ', 178, 'Services', 48, 68],
])('%s in a box of %i points', (word, width, text, fontSize, height) =>
  expect(fitServiceWord(word, width)).toEqual({ text, fontSize, height }),
)
