import { isRecord, parseJson } from '../records'
import { normalizeToHex, pickPrimaryTextColor } from './colors'
import { ensureWallpaperFields, generatePaletteFromBase, type Palette } from './palette'

const overlayStyles = ['light', 'dark', 'saturated', 'muted'] as const

/**
 * Reads the palette that is stored with a design: an object or its JSON text. All its colours become "#" and six digits,
 * and what is no colour is made from the ground of the page. Without that ground there is no palette.
 */
export function readCustomColors(stored: unknown): Palette | null {
  const document = typeof stored === 'string' ? parseJson(stored) : stored
  if (!isRecord(document)) return null
  const toColor = (value: unknown) => (typeof value === 'string' ? normalizeToHex(value) : undefined)
  const background = toColor(document.background)
  if (!background) return null

  const made = generatePaletteFromBase(background)
  const text = pickPrimaryTextColor(background)
  const secondary = toColor(document.secondary)
  const accent = toColor(document.accent)
  // Cards have one as their text and the other as their ground, so they only fit together.
  const cards =
    secondary && accent
      ? { secondary, accent }
      : { secondary: text, accent: text === '#FFFFFF' ? '#000000' : '#FFFFFF' }
  return {
    background,
    primary: toColor(document.primary) ?? text,
    ...cards,
    wallpaperPrimary: toColor(document.wallpaperPrimary) ?? made.wallpaperPrimary,
    wallpaperSecondary: toColor(document.wallpaperSecondary) ?? made.wallpaperSecondary,
    overlayStyle: overlayStyles.find(style => style === document.overlayStyle) ?? made.overlayStyle,
  }
}

/** Fills in what a palette lacks, and picks the colour of headings anew, so that they can be read. */
export function completeCustomColors(customColors: Partial<Palette>): Palette {
  const colors = ensureWallpaperFields(customColors)
  return { ...colors, primary: pickPrimaryTextColor(colors.background) }
}
