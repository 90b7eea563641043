/*
 * Pins the colour conversions and the choices built on them, such as text colour, white layers and
 * gradients, to known values. The readers differ in what they accept: OKLCH takes three digits,
 * RGB needs six, and this decides which fallbacks apply.
 */
import { expect, test } from 'vitest'
import {
  computeWhiteOverlayBackground,
  getApcaContrast,
  hexToOklch,
  hexToRgb,
  lightenColorForGradient,
  normalizeToHex,
  oklchToHex,
  pickPrimaryTextColor,
  rgbToHsl,
} from './colors'

test('OKLCH reads three and six digits, with or without "#" and spaces', () => {
  const white = hexToOklch('#ffffff')
  expect(white?.l).toBeCloseTo(1)
  for (const text of ['#FFF', 'ffffff', ' #ffffff ']) expect(hexToOklch(text)).toEqual(white)
  expect(hexToOklch('#12345')).toBeUndefined()
  expect(hexToOklch('#zzzzzz')).toBeUndefined()
})

test('a grey has the hue 0, so that noise gives it no tint', () => {
  // Rounding leaves a tiny chroma in a grey, whose angle would be arbitrary; below 0.001 the hue
  // is set to 0.
  expect(hexToOklch('#808080')).toMatchObject({ l: expect.closeTo(0.6, 3), h: 0 })
})

test('a colour that no screen can show has its channels cut', () => {
  expect(oklchToHex({ l: 0.7, c: 0.4, h: 30 })).toBe('#ff0000')
})

test('HSL rounds, even up to a hue of 360', () => {
  // The hue is (0 - 1) / 255 + 6 sixths, about 359.8 degrees, which rounds to 360 and isn't
  // wrapped to 0.
  expect(rgbToHsl({ r: 255, g: 0, b: 1 })).toEqual({ h: 360, s: 100, l: 50 })
})

test('contrast tells dark text from light text', () => {
  const black = { r: 0, g: 0, b: 0 }
  const white = { r: 255, g: 255, b: 255 }
  expect(getApcaContrast(black, white)).toBeCloseTo(108.74, 1)
  expect(getApcaContrast(white, black)).toBeCloseTo(-110.58, 1)
  expect(getApcaContrast(white, white)).toBe(0)
})

// "#abc" has no RGB reading, so it gets white before any contrast is measured.
test.each([
  ['#9a9a9a', '#FFFFFF'],
  ['#a0a0a0', '#000000'],
  ['#758BFD', '#FFFFFF'],
  ['#ffff00', '#000000'],
  ['#abc', '#FFFFFF'],
])('text on %s is %s', (background, text) => expect(pickPrimaryTextColor(background)).toBe(text))

test.each([
  ['#000000', '0.136'],
  ['#808080', '0.091'],
  ['#ff0000', '0.226'],
  ['#758BFD', '0.112'],
  ['#00ff00', '0.471'],
  ['#F3F4F7', '0.700'],
  ['#abc', '0.15'],
])('the white layer on %s has the opacity %s', (background, opacity) =>
  expect(computeWhiteOverlayBackground(background)).toBe(`rgba(255, 255, 255, ${opacity})`),
)

test('the other end of a gradient is lighter', () => {
  expect(lightenColorForGradient('#758BFD')).toBe('#b4cdff')
  expect(lightenColorForGradient('#758BFD', 0.15)).toBe('#a5bdff')
  expect(lightenColorForGradient('no colour')).toBe('no colour')
})

// In "rgb(300, -5, 12.7)" the channels are cut to 255 and 0, and 12.7 loses its fraction, which
// gives ff, 00 and 0c. The opacity of "rgba" is dropped.
test.each([
  ['#ABC', '#AABBCC'],
  [' #758BFD ', '#758BFD'],
  ['rgb(300, -5, 12.7)', '#ff000c'],
  ['RGB(1,2,3)', '#010203'],
  ['rgba(10,20,30,0.5)', '#0a141e'],
  ['rgb(1, 2)', undefined],
  ['hsl(0,0%,0%)', undefined],
  ['#12345', undefined],
  ['#zzzzzz', undefined],
  ['', undefined],
  [null, undefined],
])('%j is stored as %s', (color, hex) => expect(normalizeToHex(color)).toBe(hex))

test('RGB reads six digits only', () => {
  expect(hexToRgb('#758BFD')).toEqual({ r: 117, g: 139, b: 253 })
  expect(hexToRgb('#abc')).toBeUndefined()
  expect(hexToRgb(' #ffffff')).toBeUndefined()
})
