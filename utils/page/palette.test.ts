/*
 * Pins the palettes that are made from one colour, the one for input that is no colour, and those
 * completed from a part.
 */
import { expect, test } from 'vitest'
import { ensureWallpaperFields, generatePaletteFromBase } from './palette'

// The colour of headings goes by the end of the gradient, not by the background: #880000 is dark
// but ends in #ff9560, so it gets black. #800 is not treated as #880000; without an rgb value it
// gets plain white ink and the style "muted".
test.each([
  ['#ffffff', '#000000', '#867e80', '#f2f2f2', 'light'],
  ['#000000', '#FFFFFF', '#4d4647', '#292929', 'dark'],
  ['#F3F4F7', '#000000', '#83858c', '#f1f2f5', 'light'],
  ['#808080', '#000000', '#474042', '#a4a4a4', 'muted'],
  ['#758BFD', '#000000', '#FFFFFF', '#e8c8ff', 'saturated'],
  ['#ff0000', '#000000', '#FFFFFF', '#ff8136', 'saturated'],
  ['#ffff00', '#000000', '#d6c500', '#ccef64', 'light'],
  ['#00ff00', '#000000', '#009600', '#00ffff', 'light'],
  ['#ffc0cb', '#000000', '#be185d', '#fdc3bd', 'light'],
  ['#880000', '#000000', '#c98c8c', '#ff9560', 'dark'],
  ['#800', '#000000', '#ffffff', '#edbbb2', 'muted'],
  ['#3c0006', '#FFFFFF', '#b59ea0', '#d18147', 'dark'],
])('%s becomes a palette', (background, primary, wallpaperPrimary, wallpaperSecondary, overlayStyle) => {
  expect(generatePaletteFromBase(background)).toEqual({
    background,
    primary,
    secondary: '#000000',
    accent: '#FFFFFF',
    wallpaperPrimary,
    wallpaperSecondary,
    overlayStyle,
  })
})

// A real #F3F4F7 gets #000000 as its primary, so #1A1A1A shows that the fallback was taken.
test.each(['#12345', '#zzzzzz', 'red', ''])('"%s" is no colour and gives the palette in greys', color => {
  expect(generatePaletteFromBase(color)).toMatchObject({ background: '#F3F4F7', primary: '#1A1A1A' })
})

test.each([
  ['a brown', '#a67c3d', '#f8ca8a'],
  ['a dark brown', '#5c4033', '#bf937f'],
  ['one chosen by eye, whatever its letter case', '#7F5D00', '#e3b75c'],
  ['one chosen by eye that is too light', '#FEF000', '#efe424'],
])('the gradient of %s ends as it should', (_, base, end) => {
  expect(generatePaletteFromBase(base).wallpaperSecondary).toBe(end)
})

test('a palette is completed from its own colours', () => {
  // Each fallback reads the given fields, not those just filled in, so the gradient ends in the
  // background and not in the new accent.
  expect(ensureWallpaperFields({ background: '#000000' })).toEqual({
    background: '#000000',
    primary: '#1A1A1A',
    secondary: '#1a1a1a',
    accent: '#FFFFFF',
    wallpaperPrimary: '#000000',
    wallpaperSecondary: '#000000',
  })
  // An empty string counts as lacking.
  expect(ensureWallpaperFields({ background: '', primary: '#000000' })).toEqual({
    background: '#F3F4F7',
    primary: '#000000',
    secondary: '#000000',
    accent: '#000000',
    wallpaperPrimary: '#F3F4F7',
    wallpaperSecondary: '#FFFFFF',
  })
})
