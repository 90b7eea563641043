/*
 * Checks which colour a place, a section or an id leads to, and that text stands out on each
 * background. Places past the eighth start over: 8 % 8 is 0, which gives id 1.
 */
import { expect, test } from 'vitest'
import {
  APPOINTMENT_COLORS,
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

/**
 * Relative luminance as WCAG defines it, from 0 for black to 1 for white. Takes `#RRGGBB` only.
 */
function luminanceOf(color: string): number {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(place => {
    const part = Number.parseInt(color.slice(place, place + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

test.each(APPOINTMENT_COLORS)('words can be read on $name', ({ text, background, gradient }) => {
  for (const ground of [background, ...gradient]) {
    // The ground is on top of the fraction, so text lighter than its ground fails, however strong
    // the contrast.
    expect((luminanceOf(ground) + 0.05) / (luminanceOf(text) + 0.05)).toBeGreaterThan(4.5)
  }
})
