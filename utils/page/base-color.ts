import { type HslColor, hexToOklch, hexToRgb, rgbToHsl } from './colors'

/** HSL of a colour that only OKLCH can read, such as "#abc": every comparison with it is false. */
const noHsl: HslColor = { h: Number.NaN, s: Number.NaN, l: Number.NaN }

export type BaseColor = NonNullable<ReturnType<typeof readBaseColor>>

/** What the rules for palettes ask about the colour that a palette is made from; undefined if it is no colour. */
export function readBaseColor(color: string) {
  const oklch = hexToOklch(color)
  if (!oklch) return undefined
  const { l: L, c: C, h: H } = oklch
  const rgb = hexToRgb(color)
  const hsl = rgb ? rgbToHsl(rgb) : noHsl

  const isGrey = C < 0.02
  const isDark = rgb ? hsl.l < 35 : L < 0.55
  const isSuperSaturated = C >= 0.16
  const isLight = hsl.l > 85 || L > 0.9
  const warmestHue = rgb ? hsl.h : H
  return {
    color,
    oklch,
    rgb,
    hsl,
    isGrey,
    isDark,
    isSuperSaturated,
    isLight,
    isNearWhite: C < 0.002 && L > 0.95,
    isVeryLight: hsl.l > 90 || L > 0.95,
    isPastel: !isGrey && !isDark && L > 0.75 && C < 0.1,
    isDarkSaturated: rgb ? hsl.l < 35 && hsl.s >= 55 && hsl.s <= 70 : L < 0.55 && C > 0.12 && C < 0.13,
    isLowSat: hsl.s < 15,
    isVivid: rgb ? hsl.s > 80 : isSuperSaturated,
    isTinted: isLight && H > 2 && H < 358 && C >= 0.015,
    isWarm: warmestHue < 30 || warmestHue >= 310 || H >= 330 || H < 30,
    isYellowish: (H >= 45 && H < 110) || (hsl.h < 60 && H >= 95 && H < 125),
    isBrown: H >= 25 && H <= 85 && C >= 0.03 && C <= 0.16 && L < 0.65,
    /** Brown by HSL, which includes beige. */
    isNeutral: hsl.h >= 20 && hsl.h < 70 && hsl.s < 60 && hsl.l < 70,
  }
}
