/*
 * Checks the backgrounds of the schemes and their order, which shows both what is left out and
 * which variants come first.
 */
import { expect, test } from 'vitest'
import { buildAvatarPalettes } from './avatar-palettes'

// With one colour, the six are the colour itself, its tint and shade at 0.3, those at 0.15, and
// the tint at 0.45.
test.each([
  ['nothing but white and black', ['#FFFFFF', '#FAFAFA', '#F0EEEF', '#000000', '#030303'], ''],
  [
    'one colour, given three times',
    ['#2E86C1', 'rgb(46, 134, 193)', '#2e86c1'],
    '#2E86C1 #6DAAD4 #205E87 #4D98CA #2772A4 #8CBCDD',
  ],
  // The second red is too much like the first.
  ['two colours', ['#C0392B', '#B03A2E', '#2E86C1'], '#C0392B #D3746B #86281E #2E86C1 #6DAAD4 #205E87'],
])('a photo with %s', (_, photoColors, backgrounds) => {
  const schemes = buildAvatarPalettes(photoColors)
  // Where no colour is usable there is no scheme, and the joined text is empty.
  expect(schemes.map(({ colors }) => colors.background).join(' ')).toBe(backgrounds)
})
