/*
 * Pins down the catalog of colour schemes: sample colours, order, lookup by id and display names.
 * Two further tests hold every scheme to a rule, one for contrast and one for being distinct.
 * Their known exceptions are listed by id, so a test fails when a new exception appears and also
 * when a listed one goes away.
 */
import { expect, test } from 'vitest'
import { hexToRgb, rgbToOklab } from '@/utils/page/colors'
import { getLuminance } from '@/utils/page/overlay'
import type { Palette } from '@/utils/page/palette'
import { colorSchemes, getColorSchemeById, getDisplayNameFromId } from './color-schemes'
import { solidColorSchemes } from './solid-schemes'
import { editorialColorSchemes } from './template-schemes'

/** As stored: background, primary, secondary, accent, wallpaperPrimary, wallpaperSecondary, overlayStyle. */
test.each([
  ['light', '#F3F4F7 #000000 #1A1A1A #FFFFFF #83858c #E5E7EA light'],
  ['dark', '#000000 #FFFFFF #2A2A2A #FFFFFF #9e9e9e #585858 dark'],
  ['rose-mist', '#FCE7F3 #000000 #000000 #FFFFFF #BE185D #FFF1F2 light'],
  ['tickle-me-pink', '#fe7fbb #000000 #000000 #FFFFFF #FFFFFF #fea97f saturated'],
  ['rose', '#fe0078 #FFFFFF #000000 #FFFFFF #FFFFFF #ff90bf saturated'],
  ['siren', '#7f003c #FFFFFF #000000 #FFFFFF #c58ca7 #b3667a dark'],
  ['cinnamon-2', '#a67c3d #000000 #000000 #FFFFFF #9a7d5a #f8ca8a dark'],
  ['cola', '#5c4033 #FFFFFF #000000 #FFFFFF #7a6858 #bf937f dark'],
  ['nobel', '#bcb2b2 #000000 #000000 #FFFFFF #3c3030 #faefef muted'],
  ['shark', '#282a30 #FFFFFF #000000 #FFFFFF #787c86 #979aa1 dark'],
  ['orvi', '#758BFD #000000 #000000 #FFFFFF #FFFFFF #E6C0FF saturated'],
  ['lavenderMist', '#E6C0FF #000000 #000000 #FFFFFF #9900d6 #b4cdff light'],
  ['sand', '#fffdf2 #000000 #000000 #FFFFFF #908d80 #fcecdb light'],
  ['cobalt_night_editorial', '#0A1026 #AFC8FF #F6FAFF #2E468F #0A1026 #2E468F'],
])('%s keeps its colours', (id, colors) => {
  // Relies on the order of the fields in the scheme. `filter(Boolean)` drops an absent overlay
  // style, which is why the last row has only six values.
  expect(Object.values(getColorSchemeById(id)).filter(Boolean).join(' ')).toBe(colors)
})

test('the catalog keeps its order', () => {
  const ids = [...colorSchemes.keys()]
  expect(ids).toHaveLength(215)
  // Samples the start, the middle and the end. A scheme inserted before "orvi" would move it away
  // from index 98.
  expect([ids[0], ids[98], ids[214]]).toEqual(['light', 'orvi', 'amber_gold_editorial'])
})

test('whoever changes a palette changes a copy', () => {
  // Writes to the returned object on purpose: the next lookup must still give the stored colour.
  getColorSchemeById('orvi').background = '#000000'
  expect(getColorSchemeById('orvi').background).toBe('#758BFD')
})

// "constructor" is a key that every plain object inherits, so a careless lookup in one would find
// a function instead of falling back to "light".
test.each(['', null, 'custom', 'constructor'])('%j names no scheme and gives "light"', id =>
  expect(getColorSchemeById(id)).toEqual(getColorSchemeById('light')),
)

// A name may differ from its id altogether. Otherwise hyphens turn into spaces and words get
// capitals, while an underscore stays.
test.each([
  ['temptress', 'Red Wine'],
  ['legacy-primary', 'Legacy Primary'],
  ['rose_quartz', 'Rose_quartz'],
])('%s is called "%s"', (id, name) => expect(getDisplayNameFromId(id)).toBe(name))

test('text can be read on every scheme', () => {
  // The 0.05 is part of the WCAG contrast formula: white on black gives 1.05 / 0.05 = 21. A colour
  // without a luminance becomes NaN.
  const luminance = (color: string) => (getLuminance(color) ?? Number.NaN) + 0.05
  const faint = [...solidColorSchemes, ...editorialColorSchemes].filter(([, { background, primary }]) => {
    const contrast = luminance(background) / luminance(primary)
    // A dark background gives a ratio below 1, such as 0.1, whose inverse of 10 is the contrast.
    // The test is negated so that NaN counts as faint; `< 4.5` would let it through.
    return !(Math.max(contrast, 1 / contrast) >= 4.5)
  })
  // White on pink and orange on cream are older than this rule.
  expect(faint.map(([id]) => id)).toEqual(['rose', 'amber_gold_editorial'])
})

// Two schemes are alike only if all five compared colours are close. The accent and the overlay
// style don't count.
test('no two schemes look the same', () => {
  const alike: string[] = []
  const seen: [string, Palette][] = []
  for (const [id, scheme] of colorSchemes) {
    alike.push(
      ...seen.filter(([, other]) => difference(scheme, other) < 0.02).map(([other]) => `${other} ${id}`),
    )
    // Added only after the comparison, or the scheme would match itself at a distance of 0. This
    // way each pair is also compared just once, with the earlier id first.
    seen.push([id, scheme])
  }
  expect(alike).toEqual(['glam_black white_black_editorial'])
})

/** The distance in Oklab between the colours that differ most. An eye begins to see one at 0.02. */
const difference = (one: Palette, other: Palette) =>
  Math.max(
    ...(['background', 'primary', 'secondary', 'wallpaperPrimary', 'wallpaperSecondary'] as const).map(
      field => {
        // A colour that `hexToRgb` can't read is compared as black.
        const [a, b] = [one[field], other[field]].map(color =>
          rgbToOklab(hexToRgb(color) ?? { r: 0, g: 0, b: 0 }),
        )
        return a && b ? Math.hypot(a.L - b.L, a.a - b.a, a.b - b.b) : 0
      },
    ),
  )
