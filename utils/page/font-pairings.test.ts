/*
 * Covers how a stored id of fonts is resolved, how the measures of a text are put together, and
 * which typefaces a page needs.
 */
import { expect, test } from 'vitest'
import { fontPairings } from '@/constants/page/font-pairings'
import { getFontPairingStyles, getFontsForPairing, normalizeFontPairingId } from './font-pairings'

// An id counts only if a pair or a template's own fonts have it. "constructor" is a key that plain
// objects inherit, so its row fails if the lookup stops asking for own keys.
test.each([
  ['bangers_inter', 'minimalist', 'bangers_inter'],
  ['glam', 'default', 'glam'],
  ['comic_sans', 'editorial', 'editorial'],
  ['constructor', undefined, 'default'],
  ['', 'glam', 'glam'],
  [null, 'unknown', 'default'],
])('the stored fonts %s of the template %s are read as %s', (stored, template, expected) => {
  expect(normalizeFontPairingId(stored, template)).toBe(expected)
})

test('a text takes what its pair says, else the usual measures, for a phone or a tablet', () => {
  const { heading, subheading, buttonText, buttonTextActive } = getFontPairingStyles(
    'stylescript_oswald',
    false,
  )
  expect(heading).toMatchObject({ fontFamily: 'StyleScript_400Regular', fontSize: 30, lineHeight: 37 })
  expect(subheading).toMatchObject({ fontSize: 16, lineHeight: 17, letterSpacing: -0.05 })
  expect(buttonTextActive).toEqual({ ...buttonText, fontFamily: 'Oswald_400Regular' })
  expect(getFontPairingStyles('glam', true).heading).toMatchObject({
    fontFamily: 'System',
    fontWeight: '600',
    fontSize: 32,
    lineHeight: 39,
  })
})

test('a pair needs its own typefaces, each once, and the system none', () => {
  expect(getFontsForPairing('default')).toEqual([])
  expect(getFontsForPairing('glam')).toEqual([
    'Ephesis_400Regular',
    'Outfit_200ExtraLight',
    'Inter_400Regular',
    'Outfit_500Medium',
    'Outfit_600SemiBold',
  ])
  expect(getFontsForPairing('editorial')).toHaveLength(6)
  expect(getFontsForPairing('minimalist')).toHaveLength(4)
  // The limit of five holds for the ids in fontPairings. "editorial" may have six because its
  // typefaces come from the template's own fonts.
  for (const id of Object.keys(fontPairings)) expect(getFontsForPairing(id).length).toBeLessThanOrEqual(5)
})
