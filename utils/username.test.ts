/*
 * Checks that blanks become one hyphen, also after a typed hyphen, while '_' and 'ë' stay and make
 * the name invalid.
 */
import { expect, test } from 'vitest'
import { isUsername, toUsername } from './username'

test.each([
  ['Jane Doe', 'jane-doe', true],
  ['nails  by\tjane 2', 'nails-by-jane-2', true],
  ['jane- doe', 'jane-doe', true],
  ['jane_doe', 'jane_doe', false],
  ['Zoë', 'zoë', false],
  ['', '', false],
])('"%s"', (typed, username, isAllowed) => {
  expect(toUsername(typed)).toBe(username)
  expect(isUsername(username)).toBe(isAllowed)
})
