/*
 * Runs the reordering on single letters that serve as their own ids, then again on the result,
 * which must stay unchanged.
 */
import { expect, test } from 'vitest'
import { reorder } from './reorder'

test.each([
  ['all', 'abcd', 'dcab', 'dcab'],
  ['some, among others that stay', 'aXbYc', 'cab', 'cXaYb'],
  ['one that is gone by now', 'abc', 'czba', 'cba'],
  ['none', 'abc', '', 'abc'],
])('%s', (_, entries, ids, expected) => {
  const once = reorder([...entries], [...ids], String)
  expect(once.join('')).toBe(expected)
  expect(reorder(once, [...ids], String)).toEqual(once)
})
