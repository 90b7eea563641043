import { blendColors, hexToRgb, rgbToHex } from './colors'
import type { Palette } from './palette'

/** What a fading page ends in. */
export const FADE_END = '#F3F4F7'
/** The share of the page's height from one of its three colours to the next. */
export const FADE_LEG = 0.3

/** The colour of a fading page at a place, as a share of its height. */
export function getFadeColor({ background, wallpaperSecondary }: Palette, place: number): string {
  const isFirstLeg = place < FADE_LEG
  const from = hexToRgb(isFirstLeg ? background : wallpaperSecondary)
  const to = hexToRgb(isFirstLeg ? wallpaperSecondary : FADE_END)
  const part = Math.min(1, place / FADE_LEG - (isFirstLeg ? 0 : 1))
  return from && to ? rgbToHex(blendColors(to, from, part)) : wallpaperSecondary
}
