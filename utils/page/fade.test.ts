/*
 * Pins getFadeColor at both edges, at the second colour and half-way along each leg.
 */
import { expect, test } from 'vitest'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { getFadeColor } from './fade'

const colors = { ...getColorSchemeById('dark'), background: '#000000', wallpaperSecondary: '#C80000' }

// At 0.45 the part is 0.45 / 0.3 - 1 = 0.5, so red is (200 + 243) / 2, rounded to 222, or DE.
test.each([
  ['at its upper edge', 0, '#000000'],
  ['half-way to the second colour', 0.15, '#640000'],
  ['in its second colour', 0.3, '#C80000'],
  ['half-way to its end', 0.45, '#DE7A7C'],
  ['at its lower edge', 1, '#F3F4F7'],
])('a fading page %s', (_, place, color) => expect(getFadeColor(colors, place).toUpperCase()).toBe(color))
