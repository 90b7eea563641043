import { computeWhiteOverlayBackground, hexToOklch, hexToRgb, srgbToLinear, widenDigits } from './colors'
import type { OverlayStyle, Palette } from './palette'
import { isFaded, type WallpaperStyle } from './wallpaper'

/** The white layer behind cards and bars. */
type OverlayConfig = { backgroundColor: string }

const opacities = new Map([
  ['dark', '0.01'],
  ['saturated', '0.15'],
  ['muted', '0.24'],
  ['light', '0.6'],
  ['fade', '0.8'],
])

export const getOverlayConfig = (style?: string): OverlayConfig => ({
  backgroundColor: `rgba(255, 255, 255, ${opacities.get(style || 'saturated') ?? '0.10'})`,
})

/** Goes by the colour behind the cards: the end of a fading gradient, or else the page's background. */
export function getOverlayConfigFromColors(
  colors: Partial<Palette> | undefined,
  wallpaper?: WallpaperStyle,
): OverlayConfig {
  if (isFaded(wallpaper) && colors?.wallpaperSecondary) {
    return getOverlayConfig(getFadeGradientOverlayStyle(colors.wallpaperSecondary))
  }
  return colors?.background
    ? { backgroundColor: computeWhiteOverlayBackground(colors.background) }
    : getOverlayConfig(colors?.overlayStyle)
}

/** The style to store with a palette. */
export const getEffectiveOverlayStyle = (
  colors: Partial<Palette> | undefined,
  wallpaper?: WallpaperStyle,
): OverlayStyle =>
  isFaded(wallpaper) && colors?.wallpaperSecondary
    ? getFadeGradientOverlayStyle(colors.wallpaperSecondary)
    : colors?.overlayStyle || 'saturated'

function getFadeGradientOverlayStyle(color: string): OverlayStyle {
  const rgb = hexToRgb(color)
  const oklch = hexToOklch(color)
  if (!rgb || !oklch) return 'muted'
  const { r, g, b } = rgb
  const lightness = ((Math.max(r, g, b) + Math.min(r, g, b)) / 2 / 255) * 100
  return lightness <= 32 || oklch.l < 0.35 ? 'dark' : 'muted'
}

/** The relative luminance of WCAG, from 0 to 1. Reads three or six digits. */
export function getLuminance(color: string): number | undefined {
  const rgb = hexToRgb(widenDigits(color.replace('#', '')))
  return rgb && 0.2126 * srgbToLinear(rgb.r) + 0.7152 * srgbToLinear(rgb.g) + 0.0722 * srgbToLinear(rgb.b)
}

/** The contrast of WCAG between two colours, from 1 to 21. What is no colour counts as black. */
export function getContrast(one: string, other: string): number {
  const [a, b] = [getLuminance(one) ?? 0, getLuminance(other) ?? 0]
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05)
}

/** The first of these colours that has this contrast to a ground, else black or white. */
export const pickContrasting = (contrast: number, ground: string, colors: string[]): string =>
  [...colors, '#000000'].find(color => getContrast(color, ground) >= contrast) ?? '#FFFFFF'

/** The first of these colours that can be read on a ground, or one of black and white, of which one always can. */
export const pickReadable = (ground: string, ...colors: string[]) => pickContrasting(4.5, ground, colors)

/** Whether controls lie on a light or a dark colour. */
export const getBackdropVariant = (color: string, threshold = 0.5): 'light' | 'dark' =>
  (getLuminance(color) ?? 0) > threshold ? 'light' : 'dark'
