/*
 * Picks the ink of a pattern from the traits of its base colour. The checks run in order and the
 * first that fits decides, so a dark grey is handled as a grey before the rule for dark colours is
 * reached. Light colours go on to onLightBase, and what is left and not vivid to onMutedBase.
 * Lightness and chroma in OKLCH are fractions, while hsl.l and hsl.s are percentages.
 */
import type { BaseColor } from './base-color'
import { blendColors, clamp, oklchToHex, rgbToHex } from './colors'

/** The ink of a pattern on the base colour. */
export function getWallpaperPrimary(base: BaseColor): string {
  const { oklch, rgb, hsl } = base
  const { l: L, c: C, h } = oklch
  if (base.isNearWhite) return oklchToHex({ l: clamp(L - 0.4, 0.45, 0.65), c: clamp(2 * C, 0.01, 0.02), h })
  if (base.isGrey && L < 0.55) return oklchToHex({ l: darkGreyInk(L), c: greyChroma(C), h })
  if (base.isDark || base.isDarkSaturated) {
    if (!rgb) return '#ffffff'
    // For #3c0006, with a lightness of about 12, red becomes 60 + 195 * 0.62, about 181; for
    // #880000, at about 27, it is 136 + 119 * 0.55, about 201.
    const opacity = base.isDarkSaturated ? 0.52 : hsl.l < 20 ? 0.62 : 0.55
    return rgbToHex(blendColors({ r: 255, g: 255, b: 255 }, rgb, opacity))
  }
  if (base.isVivid && h >= 110 && h < 215) {
    return oklchToHex({ l: clamp(L - 0.3, 0.25, 0.6), c: clamp(1.2 * C, 0.12, 0.25), h })
  }
  if (base.isPastel || hsl.l > 80) return onLightBase(base)
  if (base.isVivid && base.isYellowish && !base.isBrown && !base.isNeutral) {
    const l = hsl.l > 70 || L > 0.7 ? 0.7 : 0.65
    return oklchToHex({ l: yellowInk(base, l), c: Math.max(1.8 * C, 0.16), h })
  }
  return base.isVivid ? '#FFFFFF' : onMutedBase(base)
}

const greyChroma = (C: number) => clamp(1.5 * C, 0.01, 0.02)

/**
 * Below 0.5 the ink is lighter than its ground, from there on darker: 0.2 gives 0.5, but 0.52
 * gives 0.3.
 */
function darkGreyInk(L: number): number {
  if (L < 0.35) return clamp(L + 0.3, 0.4, 0.65)
  if (L < 0.5) return clamp(L + 0.25, 0.4, 0.7)
  return clamp(L - 0.22, 0.3, 0.4)
}

const lightGreyInk = (L: number) => clamp(L - (L > 0.9 ? 0.35 : L > 0.8 ? 0.4 : 0.45), 0.3, 0.7)

/** Yellow turns green when it gets dark, so its ink stays light. */
const yellowInk = ({ isVeryLight, isLight }: BaseColor, otherwise: number) =>
  isVeryLight ? 0.8 : isLight ? 0.75 : otherwise

function onLightBase(base: BaseColor): string {
  const { hsl, isVeryLight, isLight, isLowSat, isYellowish } = base
  const { l: L, c: C, h } = base.oklch
  if (base.isGrey && !base.isTinted) return oklchToHex({ l: lightGreyInk(L), c: greyChroma(C), h })

  const isBrownish = base.isBrown || base.isNeutral
  const isStrongYellow = isYellowish && !base.isPastel && (base.isVivid || (hsl.l > 80 && hsl.s > 50))
  if (isStrongYellow && !isBrownish) {
    const c = isLight ? Math.max(2 * C, 0.16) : Math.max(1.8 * C, 0.18)
    return oklchToHex({ l: yellowInk(base, 0.7), c, h })
  }
  // Hues wrap at 360, so pinks lie on both sides of 0. They all get one ink: #ffc0cb gives
  // #be185d.
  if (!isBrownish && isLight && (h >= 330 || h < 30) && C >= 0.015) {
    return oklchToHex({ l: 0.525, c: 0.199, h: 4 })
  }

  const darker = isVeryLight
    ? clamp(L - 0.4, 0.45, 0.55)
    : isLight
      ? clamp(L - 0.35, 0.48, 0.58)
      : clamp(L - 0.4, 0.2, 0.55)
  const l = isYellowish && hsl.l > 80 ? yellowInk(base, 0.7) : darker
  // The lower limits give even pale grounds a strong ink: on a very light one, a chroma of 0.03
  // times 4.5 is 0.135 and is raised to 0.21.
  const c = isVeryLight
    ? clamp(C * (isLowSat ? 5.5 : 4.5), 0.21, 0.28)
    : isLight
      ? clamp(C * (isLowSat ? 5 : 4), 0.2, 0.28)
      : clamp(C * (isLowSat ? 3 : 2.2), 0.1, 0.25)
  return oklchToHex({ l, c, h })
}

function onMutedBase(base: BaseColor): string {
  const { hsl, isGrey } = base
  const { l: L, c: C, h } = base.oklch
  if (isGrey && !base.isTinted) {
    return oklchToHex({ l: L < 0.65 ? clamp(L - 0.22, 0.3, 0.4) : lightGreyInk(L), c: greyChroma(C), h })
  }
  const isYellow = base.isYellowish && hsl.s > 50
  const l = isYellow ? (hsl.l > 70 || L > 0.7 ? 0.5 : 0.55) : clamp(L - 0.35, 0.15, 0.5)
  // A grey that gets here is tinted, since the others have returned. Its chroma is at least 0.12,
  // against 0.08 for the rest.
  const c = clamp(C * (base.isLowSat ? 2.5 : 1.8), isGrey ? 0.12 : 0.08, 0.2)
  return oklchToHex({ l, c, h })
}
