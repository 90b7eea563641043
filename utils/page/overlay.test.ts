/*
 * Checks the white layer for several kinds of ground, the style that is stored, and the choice
 * between light and dark backdrops.
 */
import { expect, test } from 'vitest'
import {
  getBackdropVariant,
  getEffectiveOverlayStyle,
  getOverlayConfig,
  getOverlayConfigFromColors,
} from './overlay'
import { getOverlayStyleFromBase, type Palette } from './palette'
import type { WallpaperStyle } from './wallpaper'

const solid: WallpaperStyle = { wallpaperType: 'solid', gradientStyle: 'full' }
const fade: WallpaperStyle = { wallpaperType: 'gradient', gradientStyle: 'fade' }

// Only a fading gradient with an end goes by wallpaperSecondary: #292929 has a lightness of 41 /
// 255, about 16%, so it is dark and gets 0.01. Without an end the background decides, as on a
// solid page.
test.each<[name: string, Partial<Palette> | undefined, WallpaperStyle, opacity: string]>([
  ['a page', { background: '#000000', overlayStyle: 'light' }, solid, '0.136'],
  ['a white page', { background: '#ffffff' }, solid, '0.700'],
  ['a palette without a background', { overlayStyle: 'light' }, solid, '0.6'],
  ['no palette', undefined, solid, '0.15'],
  ['a gradient that fades to dark', { background: '#ffffff', wallpaperSecondary: '#292929' }, fade, '0.01'],
  ['one that fades to orange', { background: '#ffffff', wallpaperSecondary: '#ff9560' }, fade, '0.24'],
  ['a fading gradient without an end', { background: '#000000' }, fade, '0.136'],
])('the layer on %s', (_, colors, wallpaper, opacity) =>
  expect(getOverlayConfigFromColors(colors, wallpaper)).toEqual({
    backgroundColor: `rgba(255, 255, 255, ${opacity})`,
  }),
)

test('an unknown style still gives a layer', () => {
  expect(getOverlayConfig('glass').backgroundColor).toBe('rgba(255, 255, 255, 0.10)')
})

// For #00a400 the lightness is 164 / 2 / 255, about 32.16%, just above the limit of 32, while
// #00a300 has about 31.96%. getOverlayStyleFromBase calls the first one dark because it sees 32.
test('the style to store goes by the end of a fading gradient, whose lightness is not rounded', () => {
  expect(getEffectiveOverlayStyle({ background: '#ffffff' }, solid)).toBe('saturated')
  expect(getEffectiveOverlayStyle({ wallpaperSecondary: '#00a400' }, fade)).toBe('muted')
  expect(getEffectiveOverlayStyle({ wallpaperSecondary: '#00a300' }, fade)).toBe('dark')
  expect(getOverlayStyleFromBase('#00a400')).toBe('dark')
})

// The limit is a luminance of 0.5, between #bbbbbb with about 0.497 and #bcbcbc with about 0.503.
test.each([
  ['#bbbbbb', 'dark'],
  ['#bcbcbc', 'light'],
  ['#F3F4F7', 'light'],
  ['#758BFD', 'dark'],
  ['#47CBFF', 'light'],
  ['#abc', 'dark'],
  ['#fff', 'light'],
  ['#abcd', 'dark'],
])('%s is a %s backdrop', (color, variant) => expect(getBackdropVariant(color)).toBe(variant))
