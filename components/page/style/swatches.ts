import { colorSchemes, getColorSchemeById, getDisplayNameFromId } from '@/constants/page/color-schemes'
import {
  gradientColorSchemes,
  PRIMARY_GRADIENT_IDS,
  SECONDARY_GRADIENT_IDS,
} from '@/constants/page/gradient-schemes'
import { solidColorSchemes } from '@/constants/page/solid-schemes'
import { mapThemeIdToColorSchemeId } from '@/services/page/first-design'
import type { TemplateSettings } from '@/services/page/template-settings'
import type { Palette } from '@/utils/page/palette'
import { getAdaptiveColors, isLegacySchemeId } from '@/utils/page/template-colors'
import { type BlurVariant, getBlurVariantForScheme } from '@/utils/page/wallpaper'

/** What she can tap to give her page other colours, or another pattern. */
export type SwatchScheme = {
  /** That of a colour scheme, or one that is never stored. */
  id: string
  /** Only for screen readers. */
  name: string
  colors: Palette
  /** How it is drawn on a blurred wallpaper. */
  blurVariant?: BlurVariant
  /** Only a swatch that stands for a pattern has one. */
  pattern?: string
}

/** Swatches that belong together. Lines divide them from their neighbours. */
export type SwatchGroup = { swatches: SwatchScheme[]; caption?: string }

/** Words for the id of a gradient, such as "Lavender Mist". */
export const formatSchemeName = (id: string): string =>
  id
    .replace(/[A-Z]/g, ' $&')
    .replaceAll('_', ' ')
    .trim()
    .replace(/\b[a-z]/g, letter => letter.toUpperCase())

export const getSchemeName = (id: string): string =>
  gradientColorSchemes.has(id) ? formatSchemeName(id) : getDisplayNameFromId(id)

const toSwatch = (id: string): SwatchScheme => ({
  id,
  name: getSchemeName(id),
  colors: getColorSchemeById(id),
})

const solids = [...solidColorSchemes.keys()].filter(id => id !== 'light' && id !== 'dark').map(toSwatch)
const gradients = PRIMARY_GRADIENT_IDS.map(toSwatch)
const lighterGradients = SECONDARY_GRADIENT_IDS.map(toSwatch)

/** The patterns and what they are called, in the order in which she sees them. */
const PATTERN_SWATCHES = {
  'vertical-stripes': 'Vertical stripes',
  'pin-stripes': 'Pinstripes',
  'polka-dots': 'Polka dots',
  'horizontal-stripes': 'Horizontal stripes',
  stars: 'Stars',
  plaid: 'Plaid',
  zebra: 'Zebra',
  'hearts-simple': 'Hearts',
  checkered: 'Checkered',
  picnic: 'Picnic',
  'big-stars': 'Big stars',
  cherries: 'Cherries',
}

/** The theme that she once chose for the app, as a pair of schemes. */
export function buildLegacySchemes(themeId: number | null | undefined): SwatchScheme[] {
  if (!themeId) return []
  const id = mapThemeIdToColorSchemeId(themeId)
  const partner = SECONDARY_GRADIENT_IDS[PRIMARY_GRADIENT_IDS.indexOf(id)] ?? id
  const name = id.replaceAll('_', ' ')
  const isUsual = id === 'orvi'
  return [
    {
      id: 'legacy-primary',
      name: isUsual ? 'orvi blue' : `${name} primary`,
      colors: getColorSchemeById(id),
    },
    {
      id: 'legacy-secondary',
      name: isUsual ? 'orvi pink' : `${name} secondary`,
      colors: getColorSchemeById(partner),
    },
  ]
}

type Offered = {
  avatarUrl: string | null
  /** Schemes made from her photo. */
  avatarPalettes: SwatchScheme[]
  /** Her old app theme. */
  themeId: number | null | undefined
}

type Rows = [SwatchGroup[], SwatchGroup[]]

/** The two rows of swatches. A pattern wallpaper has its patterns in the first and all colours in the second. */
export function arrangeSwatches(
  design: TemplateSettings,
  { avatarUrl, avatarPalettes, themeId }: Offered,
): Rows {
  const light = { ...toSwatch('light'), blurVariant: getBlurVariantForScheme('light', avatarUrl) }
  const dark = { ...toSwatch('dark'), blurVariant: getBlurVariantForScheme('dark', avatarUrl) }
  const legacy = buildLegacySchemes(themeId)
  const photoCaption = 'generated from avatar'

  if (design.wallpaperType === 'pattern') {
    const colors = getAdaptiveColors(design.colorScheme, design.customColors)
    const custom = { id: 'custom', name: 'Custom', colors }
    return [
      [
        {
          swatches: Object.entries(PATTERN_SWATCHES).map(([id, name]) => ({
            id: `pattern-type-${id}`,
            name,
            colors,
            pattern: id,
          })),
        },
      ],
      [
        { swatches: [light, dark] },
        { swatches: avatarPalettes, caption: photoCaption },
        { swatches: [...legacy, ...solids, ...gradients, ...lighterGradients, custom] },
      ],
    ]
  }

  const [first = [], second = []] = design.wallpaperType === 'blur' ? [] : legacy.map(swatch => [swatch])
  const half = Math.ceil(avatarPalettes.length / 2)
  /** Families of eight, in turn in the one row and the other. */
  const familiesOf = (row: number) => solids.filter((_, place) => Math.floor(place / 8) % 2 === row)
  return [
    [
      { swatches: [light, ...first] },
      { swatches: avatarPalettes.slice(0, half) },
      { swatches: familiesOf(0) },
      { swatches: gradients, caption: "orvi's og palette" },
    ],
    [
      { swatches: [dark, ...second] },
      { swatches: avatarPalettes.slice(half), caption: photoCaption },
      { swatches: familiesOf(1) },
      { swatches: lighterGradients },
    ],
  ]
}

/** Whether the page looks like this swatch. */
export function isMarked({ id, colors, pattern }: SwatchScheme, design: TemplateSettings): boolean {
  if (pattern) return pattern === design.wallpaperPattern
  const { colorScheme, customColors, wallpaperType } = design
  const ownColors = (colorScheme === 'custom' || isLegacySchemeId(colorScheme)) && customColors
  const page = ownColors || getColorSchemeById(colorScheme)
  const sharesGround =
    colors.background === page.background && colors.wallpaperPrimary === page.wallpaperPrimary
  if (wallpaperType === 'pattern') return sharesGround
  // Colours of her own are stored without the id of their swatch.
  return ownColors
    ? sharesGround && colors.wallpaperSecondary === page.wallpaperSecondary && !colorSchemes.has(id)
    : id === colorScheme
}
