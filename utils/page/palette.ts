import { readBaseColor } from './base-color'
import { clamp, oklchToHex, pickPrimaryTextColor } from './colors'
import { getWallpaperPrimary } from './wallpaper-primary'
import { computeWallpaperSecondaryOklch } from './wallpaper-secondary'

/** How strong the white layer behind cards is. */
export type OverlayStyle = 'light' | 'dark' | 'saturated' | 'muted'

export type ColorScheme = {
  name?: string
  /** The page itself, the start of its gradient, and the ground under a pattern. */
  background: string
  /** Titles and headings. */
  primary: string
  /** Other text. */
  secondary: string
  /** Surfaces and highlights. */
  accent: string
  /** The pattern's ink. */
  wallpaperPrimary: string
  /** The end of the gradient. */
  wallpaperSecondary: string
  overlayStyle?: OverlayStyle
}

/** The colours of a scheme, without its name. */
export type Palette = Omit<ColorScheme, 'name'>

/** Makes a whole palette from one colour. What is no colour gives one in greys. */
export function generatePaletteFromBase(color: string): Palette {
  const base = readBaseColor(color)
  if (!base) {
    return {
      background: '#F3F4F7',
      primary: '#1A1A1A',
      secondary: '#000000',
      accent: '#FFFFFF',
      wallpaperPrimary: '#3D3F45',
      wallpaperSecondary: '#E5E7EA',
      overlayStyle: 'light',
    }
  }
  const second = computeWallpaperSecondaryOklch(base)
  const lightest = base.isGrey ? 0.96 : base.isPastel ? 0.93 : 0.9
  const wallpaperSecondary = oklchToHex({ ...second, l: clamp(second.l, 0.2, lightest) })
  return {
    background: color,
    primary: pickPrimaryTextColor(wallpaperSecondary),
    secondary: '#000000',
    accent: '#FFFFFF',
    wallpaperPrimary: getWallpaperPrimary(base),
    wallpaperSecondary,
    overlayStyle: getOverlayStyleFromBase(color),
  }
}

export function getOverlayStyleFromBase(color: string): OverlayStyle {
  const base = readBaseColor(color)
  if (!base?.rgb) return 'muted'
  const { oklch, hsl } = base
  if (hsl.l <= 32 || oklch.l < 0.35) return 'dark'
  if (hsl.l >= 82 || oklch.l > 0.85) return 'light'
  const isStrong = (hsl.s >= 60 || oklch.c >= 0.12) && hsl.s > 28 && oklch.c >= 0.06
  return isStrong ? 'saturated' : 'muted'
}

/** Fills in what a palette lacks from its other colours. */
export const ensureWallpaperFields = (palette: Partial<Palette>): Palette => ({
  background: palette.background || '#F3F4F7',
  primary: palette.primary || '#1A1A1A',
  secondary: palette.secondary || palette.primary || '#1a1a1a',
  accent: palette.accent || palette.secondary || palette.primary || '#FFFFFF',
  wallpaperPrimary: palette.wallpaperPrimary || palette.background || '#F3F4F7',
  wallpaperSecondary: palette.wallpaperSecondary || palette.accent || palette.background || '#FFFFFF',
  overlayStyle: palette.overlayStyle,
})
