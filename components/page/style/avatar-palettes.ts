/*
 * Turns the colours found in a photo into a short list of schemes that can be told apart. Colours
 * are first cleaned of duplicates and of near white and near black, then a few clearly different
 * ones become seeds. Candidates are added in rounds, from the seeds and their strong variants to
 * the remaining colours, and each must keep its distance from those chosen before it. The order of
 * the rounds therefore decides what survives the final cut to six.
 */
import { blendColors, hexToRgb, normalizeToHex, rgbToHex } from '@/utils/page/colors'
import { generatePaletteFromBase, type Palette } from '@/utils/page/palette'
import type { SwatchScheme } from './swatches'

/** At most six colour schemes, made from the colours of her photo. The most striking colours come first. */
export function buildAvatarPalettes(photoColors: readonly string[]): SwatchScheme[] {
  // Capitals come before the Set, so that #2e86c1 and #2E86C1 count as one colour. The order of
  // the photo's colours is kept, and earlier ones win later on.
  const colors = [...new Set(photoColors.map(toCapitals))].filter(isUsable)
  const seeds = chooseSeeds(colors)
  const chosen: string[] = []
  // Looks at `chosen` afresh for each candidate, so the variants of one colour must also differ
  // from one another.
  const add = (distance: number, candidates: string[]) => {
    for (const color of candidates)
      if (isUsable(color) && isDistinct(color, chosen, distance)) chosen.push(color)
  }
  // A seed is followed directly by its own tint and shade, so two seeds can already fill the six
  // places, as in the test with red and blue.
  for (const seed of seeds) add(40, [seed, ...vary(seed, 0.3)])
  // Weaker and stronger variants fill what is left, under a lower limit. The tint of #2E86C1 at
  // 0.15 is #4D98CA, about 37 away from it, which 40 would refuse and 25 lets through.
  for (const seed of seeds) add(25, [...vary(seed, 0.15), ...vary(seed, 0.45)])
  // Gives colours that didn't become seeds a chance. #B03A2E is still refused beside #C0392B,
  // since they are only about 16 apart.
  for (const color of colors) add(25, [color, ...vary(color, 0.2)])
  return chosen.slice(0, 6).map((color, place) => ({
    id: `avatar-${place}`,
    name: `Avatar ${place + 1}`,
    colors: generatePaletteFromBase(color),
  }))
}

/** Up to four colours that differ clearly, also in the wallpapers that they make. */
function chooseSeeds(colors: string[]): string[] {
  const palettes: Palette[] = []
  for (const color of colors) {
    const palette = generatePaletteFromBase(color)
    // Compares one field with the same field of the palettes accepted so far. For the first
    // palette there is nothing to compare, so it just has to be usable.
    const differs = (field: 'background' | 'wallpaperPrimary' | 'wallpaperSecondary', distance: number) =>
      isUsable(palette[field]) &&
      isDistinct(
        palette[field],
        palettes.map(other => other[field]),
        distance,
      )
    if (differs('background', 60) && differs('wallpaperPrimary', 40) && differs('wallpaperSecondary', 40))
      palettes.push(palette)
  }
  // These are the backgrounds of the generated palettes, not the colours that were passed in.
  return palettes.slice(0, 4).map(({ background }) => background)
}

const toCapitals = (color: string) => normalizeToHex(color)?.toUpperCase() ?? ''

/** A tint and a shade of a colour. */
function vary(color: string, strength: number): string[] {
  const rgb = hexToRgb(color)
  if (!rgb) return []
  // White gives the tint and black the shade. For a red of 46 at strength 0.3, that is 0.3 × 255 +
  // 0.7 × 46 = 109 and 0.7 × 46 = 32.
  return [255, 0].map(end => rgbToHex(blendColors({ r: end, g: end, b: end }, rgb, strength)).toUpperCase())
}

/** Neither nearly white nor nearly black. */
function isUsable(color: string): boolean {
  const rgb = hexToRgb(color)
  if (!rgb) return false
  const { r, g, b } = rgb
  const [least, most] = [Math.min(r, g, b), Math.max(r, g, b)]
  const luma = (299 * r + 587 * g + 114 * b) / 1000
  // The last condition drops light greys but keeps light tints. #F0EEEF passes the first limits
  // with a luma of 238.7, but its channels differ by 2 and its luma is over 220, so it is refused.
  return least <= 240 && luma <= 240 && most >= 5 && (most - least >= 15 || luma <= 220)
}

const isDistinct = (color: string, others: string[], distance: number): boolean =>
  others.every(other => getDistance(color, other) >= distance)

function getDistance(one: string, other: string): number {
  const [a, b] = [hexToRgb(one), hexToRgb(other)]
  // A colour that can't be read counts as infinitely far away, so it never keeps another one out.
  return a && b ? Math.hypot(a.r - b.r, a.g - b.g, a.b - b.b) : Number.POSITIVE_INFINITY
}
