/*
 * Works out the second colour of a gradient from its first. A base found in the table for its
 * darkness takes the colour listed there. Otherwise a grey only gets lighter, and other colours go
 * through one rule for dark bases or one for light ones. Both rules take their hue turn from a
 * shared function, which depends on hue and lightness, and keep chroma within bounds.
 */
import type { BaseColor } from './base-color'
import { clamp, hexToOklch, type OklchColor } from './colors'

/** Ends of gradients that were chosen by eye, each under its base. */
const DARK_WALLPAPER_SECONDARIES: Record<string, string> = {
  '#78000b': '#d2736b',
  '#3c0006': '#d18147',
  '#7f2a00': '#e08665',
  '#401500': '#b37558',
  '#7f3c00': '#e5935f',
  '#401e00': '#b17f5a',
  '#7f5d00': '#e3b75c',
  '#402e00': '#95825a',
  '#7f7800': '#dcd675',
  '#403c00': '#949166',
  '#607f00': '#bddc83',
  '#304000': '#80984f',
  '#35ae00': '#b3f2a6',
  '#237400': '#91ce83',
  '#113a00': '#5e934d',
  '#00a88e': '#79d28f',
  '#00705f': '#6bc78a',
  '#00382f': '#598e82',
  '#003c7f': '#6bb8c7',
  '#001e40': '#6681a3',
  '#000c7f': '#6b8ac7',
  '#000640': '#5e75ba',
  '#51007f': '#8179d2',
  '#280040': '#7a6bc7',
  '#7f003c': '#c57dbb',
  '#40001e': '#a9659f',
}

/**
 * Keys must be in lower case, as the lookup lowers the base first. Two entries, such as #fefbbf,
 * map to themselves, so that their gradient is flat.
 */
const LIGHT_WALLPAPER_SECONDARIES: Record<string, string> = {
  '#febbc2': '#fed4bf',
  '#ff7885': '#fea97f',
  '#ff3448': '#ff7f40',
  '#f00017': '#fe5400',
  '#fed4bf': '#feedbf',
  '#fea97f': '#fedc7f',
  '#ff7f40': '#fecb40',
  '#fe5400': '#ffba00',
  '#ffddbf': '#feedbf',
  '#febb7f': '#fedc7f',
  '#ff9a40': '#fecb40',
  '#ff7800': '#ffba00',
  '#feedbf': '#fefbbf',
  '#fedc7f': '#fff77f',
  '#fecb40': '#fff440',
  '#ffba00': '#fef000',
  '#fefbbf': '#fefbbf',
  '#fff77f': '#fff77f',
  '#fff440': '#fff77f',
  '#fef000': '#fff440',
  '#ffeef0': '#fed4bf',
  '#ffe4e1': '#fed4bf',
  '#fbe6dc': '#feedbf',
}

/** The end of a gradient that starts at the base colour. */
export function computeWallpaperSecondaryOklch(base: BaseColor): OklchColor {
  const { l: L, c: C, h } = base.oklch
  const chosen = (base.isDark ? DARK_WALLPAPER_SECONDARIES : LIGHT_WALLPAPER_SECONDARIES)[
    base.color.toLowerCase()
  ]
  const next = chosen ? hexToOklch(chosen) : undefined
  if (next) return next
  if (base.isGrey) return { l: L + (L < 0.35 ? 0.28 : L < 0.5 ? 0.2 : L > 0.85 ? 0.05 : 0.12), c: C, h }
  return base.isDark ? afterDark(base) : afterLight(base)
}

const isBetween = (hue: number, from: number, to: number) => hue >= from && hue < to

/**
 * Adding 360 first keeps a backward turn positive, as % keeps the sign in JavaScript: 10 turned by
 * -20 gives 350.
 */
const turn = (hue: number, degrees: number) => (hue + degrees + 360) % 360

function afterDark(base: BaseColor): OklchColor {
  const { rgb, hsl, isLowSat, isSuperSaturated } = base
  const { l: L, c: C, h } = base.oklch
  const lighter = L < 0.15 ? 0.42 : L < 0.3 ? 0.36 : isSuperSaturated && L < 0.55 ? 0.44 : 0.3
  const l = L + lighter + (isLowSat ? 0.04 : 0)
  const c = C * (C > 0.08 ? 1.2 : C > 0.04 ? 1.15 : 1.1)
  // Tested on the HSL hue and before the saturation checks, so even a dull base in this range
  // keeps its own chroma, held to 0.04–0.15.
  if (isBetween(hsl.h, 45, 150)) return { l, c: clamp(c, 0.04, 0.15), h }
  if (!rgb || isLowSat || C < 0.08 || hsl.s < 25) return { l, c: 0.06, h }
  const shift = isBetween(h, 250, 300) ? 20 : getWallpaperSecondaryHueShift(base)
  return { l, c: clamp(c, 0.06, 0.22), h: turn(h, shift) }
}

function afterLight(base: BaseColor): OklchColor {
  const { isWarm, isNeutral } = base
  const { l: L, c: C, h } = base.oklch
  const shift = getWallpaperSecondaryHueShift(base)
  if (base.isPastel) return { l: L, c: clamp(C * (isWarm ? 0.92 : 1), 0.05, 0.2), h: turn(h, shift) }
  if (base.isSuperSaturated) {
    const [dark, light, medium] = isWarm ? [0.32, 0.14, 0.16] : [0.36, 0.16, 0.22]
    const isViolet = isBetween(h, 250, 300)
    // For a base that isn't neutral, with hue 80 and lightness 0.8, the shift of 29.1 shrinks to
    // 17.46 here and grows to about 22.7 below, ending near hue 103.
    const degrees = (isViolet ? 20 : shift) * (isBetween(h, 70, 110) ? 0.6 : 1)
    return {
      l: L + (L < 0.55 ? dark : L > 0.85 ? light : medium),
      c: clamp(C * (isWarm ? 0.82 : 0.8), 0.08, isViolet || isWarm ? 0.22 : 0.2),
      h: turn(h, 1.3 * degrees),
    }
  }
  const factor = isNeutral ? 1 : C > 0.08 ? 1.2 : 1.15
  // A warm base always ends up with 0.95, since each factor above is at least 1.
  const c = C * (isWarm ? Math.min(factor, 0.95) : factor)
  return {
    l: L + (L > 0.85 ? 0.18 : 0.25),
    c: isNeutral ? clamp(c, 0.04, 0.12) : clamp(c, 0.06, 0.2),
    h: turn(h, shift),
  }
}

/** The value of the first bound that a lightness exceeds. */
const firstAbove = (L: number, steps: [bound: number, value: number][], otherwise: number) =>
  steps.find(([bound]) => L > bound)?.[1] ?? otherwise

/** By how many degrees the hue moves from the start of a gradient to its end. */
function getWallpaperSecondaryHueShift({ isNeutral, hsl, oklch: { l: L, h } }: BaseColor): number {
  if (isNeutral) return 0
  // Has to come before the ladder below, which would turn these hues forwards instead.
  if (hsl.h < 60 && isBetween(h, 95, 125)) return -20
  // Each step relies on the ones before it for its upper bound, so their order matters. Hue 350
  // wraps round to 8, while 330 goes back to 292.
  if (h >= 340) return 18
  if (h >= 320) return -38
  if (h >= 290) return 22
  if (h >= 255) return 65
  if (h >= 215) return 78
  if (h >= 195) return 72
  if (h >= 150) return 55
  if (h >= 110) return 50
  if (h >= 90)
    return firstAbove(
      L,
      [
        [0.948, 15.2],
        [0.904, 15.5],
        [0.864, 18.2],
      ],
      23.8,
    )
  if (h < 38)
    return firstAbove(
      L,
      [
        [0.855, 18],
        [0.734, 16],
        [0.652, 14],
      ],
      10,
    )
  // What remains is hue 38 up to 90. The bounds must descend because the first one exceeded wins:
  // 0.85 gives 27.5, and exactly 0.72 falls through to 42.9.
  return firstAbove(
    L,
    [
      [0.918, 26.7],
      [0.9, 42.1],
      [0.841, 27.5],
      [0.809, 43],
      [0.776, 29.1],
      [0.733, 42.9],
      [0.72, 31.8],
    ],
    42.9,
  )
}
