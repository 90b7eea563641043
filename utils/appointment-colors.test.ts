import { expect, test } from 'vitest'
import {
  getColorById,
  getColorBySection,
  getDefaultColorId,
  getDefaultSectionColor,
} from './appointment-colors'

test.each([
  ['the second service', getDefaultColorId(1), 3],
  ['the ninth service, when all are used', getDefaultColorId(8), 1],
  ['services without a section', getDefaultSectionColor(null), 1],
  ['section 9', getDefaultSectionColor(9), 3],
])('default colour of %s', (_, id, expected) => expect(id).toBe(expected))

test.each([
  ['a stored colour', getColorById(5), 'Blush Pink'],
  ['an id that no colour has', getColorById(9), 'Sky Blue'],
  ['no id', getColorById(null), 'Sky Blue'],
  ['a section, by the table and not by the default order', getColorBySection(9), 'Lavender'],
])('colour of %s', (_, { name }, expected) => expect(name).toBe(expected))
