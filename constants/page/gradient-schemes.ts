/*
 * Builds two palettes from each row of colours, once, while the module loads. The rows give the
 * ids and both colours, and the two functions below turn a row into its forward and its reversed
 * palette. Both kinds end up in one map. The functions are hoisted declarations, so the map can
 * call them above the place where they stand; as arrow functions in constants they would throw
 * here.
 */
import { hexToOklch, lightenColorForGradient, pickPrimaryTextColor } from '@/utils/page/colors'
import { generatePaletteFromBase, type Palette } from '@/utils/page/palette'

/** Each pair of colours makes two schemes: one starts at the first colour, the other at the second. */
const pairs = [
  ['orvi', 'lavenderMist', '#758BFD', '#E6C0FF'],
  ['sunset', 'peachBlush', '#FD4685', '#FF9D8C'],
  ['mango', 'goldenHour', '#FF706E', '#FFC675'],
  ['rose_quartz', 'roseBlush', '#D786AE', '#FFD4DC'],
  ['sky_blue', 'cloudBlue', '#739FD3', '#BDD5F5'],
  ['matcha', 'mintFresh', '#568252', '#A8C3A7'],
  ['neutral', 'sand', '#BCAB99', '#E1D5C9'],
  ['moonstone', 'silverMist', '#44546A', '#6C7C92'],
  ['mocha', 'latte', '#92614A', '#C89C83'],
  ['electric_dreams', 'electricCyan', '#6F42FF', '#47CBFF'],
  ['blue_paradise', 'paradiseSky', '#29B0FF', '#91E7FF'],
  ['ocean_breeze', 'oceanMist', '#57FFC9', '#47CBFF'],
  ['cotton_candy', 'pinkCotton', '#73CFFF', '#FF9CF2'],
  ['candy_pop', 'bubblegum', '#FF59CD', '#FF8AEE'],
  ['sunset_pop', 'pinkSunset', '#FFC65E', '#FF75D9'],
] as const

/** The first scheme of each pair, named like her themes. */
export const PRIMARY_GRADIENT_IDS: readonly string[] = pairs.map(([id]) => id)
/**
 * Keeps the order of PRIMARY_GRADIENT_IDS, so one index gives both schemes of a pair: 0 is orvi
 * and lavenderMist.
 */
export const SECONDARY_GRADIENT_IDS: readonly string[] = pairs.map(([, id]) => id)

export const gradientColorSchemes: ReadonlyMap<string, Palette> = new Map([
  ...pairs.map(([id, , from, to]) => [id, generatePalette(from, to)] as const),
  ...pairs.map(([, id, from, to]) => [id, generateSecondaryPalette(from, to)] as const),
])

/**
 * The text colour is picked against the end colour, not the start from which the base palette
 * comes.
 */
function generatePalette(from: string, to: string): Palette {
  return {
    ...generatePaletteFromBase(from),
    primary: pickPrimaryTextColor(to),
    wallpaperSecondary: to,
  }
}

/** Turns the pair around. A greyish colour becomes lighter first. */
function generateSecondaryPalette(from: string, to: string): Palette {
  // If hexToOklch gives nothing, the chroma counts as 1, so the colour isn't treated as grey.
  const isGrey = (hexToOklch(to)?.c ?? 1) < 0.05
  const background = isGrey ? lightenColorForGradient(to, 0.15) : to
  return {
    ...generatePaletteFromBase(background),
    primary: isGrey ? '#000000' : pickPrimaryTextColor(background),
    wallpaperSecondary: lightenColorForGradient(from),
  }
}
