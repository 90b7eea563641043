/*
 * Checks which palette a stored design gets, what a fading gradient adds to it, and when a
 * template swaps its second colour for the first.
 */
import { expect, test } from 'vitest'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { getAdaptiveColors, getEffectiveColors } from './template-colors'
import type { WallpaperStyle } from './wallpaper'

const fade: WallpaperStyle = { wallpaperType: 'gradient', gradientStyle: 'fade' }
const custom = { background: '#FFFFFF', primary: '#FFFFFF' }

test('text on her own colour can be read, whatever was stored', () => {
  // The second colour and the accent take the stored white primary because they are filled in
  // before completeCustomColors picks the black one.
  const expected = { background: '#FFFFFF', primary: '#000000', secondary: '#FFFFFF', accent: '#FFFFFF' }
  for (const id of ['custom', 'legacy-primary', 'legacy-secondary']) {
    expect(getAdaptiveColors(id, custom)).toMatchObject(expected)
  }
})

test.each([
  ['orvi', custom, 'orvi'],
  ['custom', null, 'light'],
  ['no-such-scheme', custom, 'light'],
  [null, custom, 'light'],
])('the scheme %s has its own colours', (id, customColors, shown) =>
  expect(getAdaptiveColors(id, customColors)).toEqual(getColorSchemeById(shown)),
)

test('section headers are dark on a fading gradient only', () => {
  const header = { primaryForSectionHeader: '#1A1A1A' }
  expect(getAdaptiveColors('dark', null, fade)).toEqual({ ...getColorSchemeById('dark'), ...header })
  expect(getAdaptiveColors('custom', custom, fade)).toMatchObject(header)
  // Both fields must say so: a gradient that is not a fade and a pattern that still carries "fade"
  // leave the palette as it is.
  for (const other of [{ ...fade, gradientStyle: 'full' } as const, { ...fade, wallpaperType: 'pattern' }]) {
    expect(getAdaptiveColors('dark', null, other)).toEqual(getColorSchemeById('dark'))
  }
  // Blur schemes are returned before the wallpaper is looked at.
  expect(getAdaptiveColors('blur-avatar-dark', null, fade)).not.toHaveProperty('primaryForSectionHeader')
})

// The swap needs both a template without cards and a contrast below 4.5.
test.each([
  ['minimalist', 'dark', '#FFFFFF'],
  ['glam', 'dark', '#FFFFFF'],
  ['minimalist', 'light', getColorSchemeById('light').secondary],
  ['default', 'dark', getColorSchemeById('dark').secondary],
])('%s writes in colours that can be read on the ground of %s', (template, scheme, secondary) =>
  expect(getEffectiveColors(template, getColorSchemeById(scheme)).secondary).toBe(secondary),
)
