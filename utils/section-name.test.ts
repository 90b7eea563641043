/*
 * Checks that a name is compared without case or outer blanks, in the typed text and in the stored
 * 'Nails ' alike, and that section 2 may keep its own name.
 */
import { expect, test } from 'vitest'
import { sectionNameProblem } from './section-name'

const sections = [
  { menu_id: 1, name: 'Hair' },
  { menu_id: 2, name: 'Nails ' },
]
const taken = 'This name is already in use.'

test.each([
  ['Brows', undefined, undefined],
  ['  ', undefined, 'Please enter a section name.'],
  ['nails', undefined, taken],
  ['NAILS', 2, undefined],
  [' hair', 2, taken],
  ['packages ', 2, taken],
  ['General', undefined, taken],
])('"%s" for section %s', (name, menuId, problem) =>
  expect(sectionNameProblem(name, sections, menuId)).toBe(problem),
)
