/*
 * Checks how stored custom colours are read, from an object or its JSON text, and when they are
 * refused as a whole with null.
 */
import { expect, test } from 'vitest'
import { readCustomColors } from './custom-colors'

const stored = {
  background: '#0B0D10',
  primary: '#FF59CD',
  secondary: '#FFFFFF',
  accent: '#16181B',
  wallpaperPrimary: '#123456',
  wallpaperSecondary: '#654321',
  overlayStyle: 'dark',
}

// A word as `secondary` is tolerated and `accent` turns black, but a word as `background` voids
// the whole set.
test.each([
  ['an object', stored, stored],
  ['its JSON text', JSON.stringify(stored), stored],
  ['short colours', { ...stored, background: '#abc' }, { ...stored, background: '#aabbcc' }],
  [
    'a word for the text on cards',
    { ...stored, secondary: 'white' },
    { ...stored, secondary: '#FFFFFF', accent: '#000000' },
  ],
  ['a word for the ground', { ...stored, background: 'black' }, null],
  ['a text that is no JSON', '#abc', null],
  ['nothing', null, null],
])('reads %s', (_, value, colors) => expect(readCustomColors(value)).toEqual(colors))
