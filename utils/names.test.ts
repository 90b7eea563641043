/*
 * Checks sorting and initials with accents, stray blanks and an emoji.
 */
import { expect, test } from 'vitest'
import { getInitials, sortByName } from './names'

// Blanks and accents are ignored only for comparing; the names come back exactly as they were
// given.
test('names are sorted where people look for them', () => {
  const names = [
    'Zoe',
    'émile',
    'Łucja',
    'Ana',
    'Đặng Thu',
    'zoë b',
    'Eva',
    'ØYVIND',
    'Emil',
    ' Bea',
    'Mia',
    '',
  ]
  const inOrder = [
    '',
    'Ana',
    ' Bea',
    'Đặng Thu',
    'Emil',
    'émile',
    'Eva',
    'Łucja',
    'Mia',
    'ØYVIND',
    'Zoe',
    'zoë b',
  ]
  expect(sortByName(names, name => name)).toEqual(inOrder)
})

// Double blanks add no initial, and the emoji stays whole because words are split by code point.
test.each([
  ['Maria del Carmen Ruiz', 'MDC'],
  ['zoë  castellanos ', 'ZC'],
  ['💇 Mia', '💇M'],
  ['', ''],
])('the initials of "%s" are "%s"', (name, initials) => expect(getInitials(name, 3)).toBe(initials))
