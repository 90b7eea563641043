import { lightScheme } from '@/constants/page/light-scheme'
import {
  blendColors,
  computeWhiteOverlayOpacity,
  hexToOklch,
  hexToRgb,
  oklchToHex,
  rgbToHex,
  shiftOklch,
} from './colors'
import { completeCustomColors, readCustomColors } from './custom-colors'
import { getContrast, pickReadable } from './overlay'
import type { Palette } from './palette'

/** The colours of her page, as the dashboard can show them. */
export type DashboardColors = {
  /** The card of her day, the shade at its edges, and its words. */
  background: string
  shade: string
  text: string
  /** The date in that card. */
  tile: string
  tileText: string
  /** An icon on `background`. */
  icon: string
  /** On white, for bars. */
  accent: string
}

/** Reads the colours that are stored with her design. Without any she gets those of a new page. */
export function getDashboardColors(customColors: unknown): DashboardColors {
  const custom = readCustomColors(customColors)
  const colors: Palette = custom ? completeCustomColors(custom) : lightScheme
  const { background, wallpaperPrimary } = colors
  const tile = addWhiteLayer(background)
  const text = pickReadable(background, colors.primary)
  return {
    background,
    shade: wallpaperPrimary,
    text,
    tile,
    tileText: pickReadable(tile, colors.primary),
    icon: getContrast(wallpaperPrimary, background) >= 3 ? wallpaperPrimary : text,
    accent: [wallpaperPrimary, background].find(isVisibleOnWhite) ?? darken(background),
  }
}

const isVisibleOnWhite = (color: string) => getContrast(color, '#FFFFFF') >= 3

function addWhiteLayer(color: string): string {
  const rgb = hexToRgb(color)
  return rgb ? rgbToHex(blendColors({ r: 255, g: 255, b: 255 }, rgb, computeWhiteOverlayOpacity(rgb))) : color
}

/** Until it can be seen on white. */
function darken(color: string): string {
  const oklch = hexToOklch(color)
  for (let darker = 0.01; oklch && darker < 1; darker += 0.01) {
    const result = oklchToHex(shiftOklch(oklch, -darker))
    if (isVisibleOnWhite(result)) return result
  }
  return '#000000'
}
