/*
 * Pins down which swatches are offered for each kind of wallpaper, how they are named, and which
 * are marked for a given design. The expectations run on the real scheme lists, so adding or
 * reordering schemes changes the ids and counts here. The later tests pick a swatch, store the
 * design as a row and read it back, since marks have to survive that trip.
 */
import { expect, test } from 'vitest'
import { getColorSchemeById } from '@/constants/page/color-schemes'
import { type TemplateSettings, toDesign, toTemplateSettings } from '@/services/page/template-settings'
import { pickColors, pickPattern, pickWallpaperType } from '../editor/style-rules'
import { buildAvatarPalettes } from './avatar-palettes'
import { arrangeSwatches, buildLegacySchemes, formatSchemeName, isMarked } from './swatches'

/**
 * Three colours give six palettes, `avatar-0` to `avatar-5`, so each row gets three of them.
 */
const avatarPalettes = buildAvatarPalettes(['#C0392B', '#2E86C1', '#58A05C'])
const offered = { avatarUrl: 'https://photo.example/maya.png', avatarPalettes, themeId: 4 }
const designOf = (wallpaperType: string): TemplateSettings => ({
  ...toTemplateSettings({}),
  wallpaperType,
  wallpaperPattern: 'zebra',
})

/** The first swatch of each group in both rows, with the number of the others. */
const outline = (wallpaperType: string, more: Partial<typeof offered> = {}) =>
  arrangeSwatches(designOf(wallpaperType), { ...offered, ...more }).map(row =>
    row.map(({ swatches: [first, ...rest] }) => (first ? `${first.id}+${rest.length}` : '-')).join(' '),
  )

// In `light+1` the one other swatch is the old theme's. Five palettes split as three and two,
// because the half is rounded up. Theme 0 counts as none, and blur leaves the old theme out. On a
// pattern all colours share one row: 2 of the old theme, 96 solids, 15 and 15 gradients and the
// custom one make 129, hence `legacy-primary+128`.
test.each([
  [
    'solid',
    {},
    ['light+1 avatar-0+2 rose-mist+47 orvi+14', 'dark+1 avatar-3+2 blush-pink+47 lavenderMist+14'],
  ],
  [
    'gradient',
    { avatarPalettes: avatarPalettes.slice(0, 5) },
    ['light+1 avatar-0+2 rose-mist+47 orvi+14', 'dark+1 avatar-3+1 blush-pink+47 lavenderMist+14'],
  ],
  [
    'solid',
    { themeId: 0, avatarPalettes: [] },
    ['light+0 - rose-mist+47 orvi+14', 'dark+0 - blush-pink+47 lavenderMist+14'],
  ],
  [
    'blur',
    {},
    ['light+0 avatar-0+2 rose-mist+47 orvi+14', 'dark+0 avatar-3+2 blush-pink+47 lavenderMist+14'],
  ],
  ['pattern', {}, ['pattern-type-vertical-stripes+11', 'light+1 avatar-0+5 legacy-primary+128']],
])('the rows of %s wallpaper with %j', (type, more, rows) => expect(outline(type, more)).toEqual(rows))

test('on a blurred wallpaper only light and dark show her photo, if she has one', () => {
  // Light and dark each open the first group of their row, so the first swatch of that group is
  // enough.
  const variants = (avatarUrl: string | null) =>
    arrangeSwatches(designOf('blur'), { ...offered, avatarUrl }).map(
      ([base]) => base?.swatches[0]?.blurVariant,
    )
  expect(variants(offered.avatarUrl)).toEqual(['avatar-light', 'avatar-dark'])
  expect(variants(null)).toEqual(['default', 'default'])
})

// Themes 1 and 99 both end up at `orvi`, whose pair has names of its own instead of "primary" and
// "secondary".
test.each([
  [5, 'sky blue primary', 'sky_blue', 'sky blue secondary', 'cloudBlue'],
  [1, 'orvi blue', 'orvi', 'orvi pink', 'lavenderMist'],
  [99, 'orvi blue', 'orvi', 'orvi pink', 'lavenderMist'],
])('her old theme %i is offered as "%s" and its partner', (themeId, name, id, partnerName, partner) =>
  expect(buildLegacySchemes(themeId)).toEqual([
    { id: 'legacy-primary', name, colors: getColorSchemeById(id) },
    { id: 'legacy-secondary', name: partnerName, colors: getColorSchemeById(partner) },
  ]),
)

test.each([
  ['lavenderMist', 'Lavender Mist'],
  ['electric_dreams', 'Electric Dreams'],
])('%s reads "%s"', (id, name) => expect(formatSchemeName(id)).toBe(name))

const marked = (design: TemplateSettings) =>
  arrangeSwatches(design, offered)
    .flat()
    .flatMap(({ swatches }) => swatches.filter(swatch => isMarked(swatch, design)).map(({ id }) => id))

// A pattern compares only background and first wallpaper colour, so the custom swatch, which wears
// the page's present colours, is marked too. Marks come in the order of the rows, patterns first.
test.each([
  ['solid', 'rose-mist', 'rose-mist', ['rose-mist']],
  ['gradient', 'lavenderMist', 'lavenderMist', ['lavenderMist']],
  ['solid', 'legacy-secondary', 'legacy-secondary', ['legacy-secondary']],
  ['gradient', 'avatar-2', 'custom', ['avatar-2']],
  ['blur', 'dark', 'dark', ['dark']],
  ['pattern', 'rose-mist', 'rose-mist', ['pattern-type-plaid', 'rose-mist', 'custom']],
  ['pattern', 'avatar-0', 'custom', ['pattern-type-plaid', 'avatar-0', 'custom']],
] as const)('on %s wallpaper, %s is stored as "%s" and marked again', (type, id, stored, marks) => {
  let design = toTemplateSettings({})
  const pick = (edit: ReturnType<typeof pickPattern>) => {
    design = { ...design, ...edit(design) }
  }
  // The wallpaper type has to be picked before the swatches are arranged, as it decides which are
  // offered.
  pick(pickWallpaperType(type))
  if (type === 'pattern') pick(pickPattern('plaid'))
  const swatch = arrangeSwatches(design, offered)
    .flat()
    .flatMap(({ swatches }) => swatches)
    .find(swatch => swatch.id === id)
  if (!swatch) throw new Error(`${id} isn't offered`)
  pick(pickColors(swatch))
  expect(marked(design)).toEqual(marks)

  // A palette from the photo is stored as `custom`, without its own id, so after reading it back
  // only its colours can find the swatch again.
  const row = toDesign(design, offered.avatarUrl)
  expect(row.color_scheme_id).toBe(stored)
  expect(marked(toTemplateSettings(row))).toEqual(marks)
})

// The swatches on offer belong to theme 4, the page's colours to theme 5. The `sky_blue` gradient
// has those same colours but stays unmarked, because a scheme with a stored id is never matched by
// colours alone.
test('her page keeps the colours of her old theme when she chooses another, and then marks none', () => {
  const [old] = buildLegacySchemes(5)
  if (!old) throw new Error('No old theme')
  const design = { ...designOf('solid'), ...pickColors(old)(designOf('solid')) }
  expect(marked(design)).toEqual([])
})
