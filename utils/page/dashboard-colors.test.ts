/*
 * Holds getDashboardColors to its contrasts for stored colours of several kinds, from none at all
 * to each entry of colorSchemes, and pins the colour of the bars for two schemes.
 */
import { expect, test } from 'vitest'
import { colorSchemes } from '@/constants/page/color-schemes'
import { getDashboardColors } from './dashboard-colors'
import { getContrast } from './overlay'

test.each([
  ['nothing', null],
  ['plain black', { background: '#000000' }],
  ['plain white', { background: '#FFFFFF' }],
  ...colorSchemes,
])('%s can be read on the dashboard', (_, customColors) => {
  const { background, text, tile, tileText, icon, accent } = getDashboardColors(customColors)
  expect(getContrast(text, background)).toBeGreaterThanOrEqual(4.5)
  expect(getContrast(tileText, tile)).toBeGreaterThanOrEqual(4.5)
  expect(getContrast(icon, background)).toBeGreaterThanOrEqual(3)
  expect(getContrast(accent, '#FFFFFF')).toBeGreaterThanOrEqual(3)
})

// With a luminance of about 0.293, #758BFD has a contrast of 1.05 / 0.343 to white, about 3.06, so
// it just passes.
test('bars take the first colour of her page that can be seen on white', () => {
  const accentOf = (id: string) => getDashboardColors(colorSchemes.get(id)).accent
  expect([accentOf('light'), accentOf('orvi')]).toEqual(['#83858c', '#758BFD'])
})
