import { getColorSchemeById } from '@/constants/page/color-schemes'
import { findTemplate } from '@/constants/page/templates'
import { completeCustomColors } from './custom-colors'
import { getContrast } from './overlay'
import type { Palette } from './palette'
import { isFaded, type WallpaperStyle } from './wallpaper'

/** The colours that a template draws with. */
export type TemplateColors = Palette & {
  /** For section headers on a fading gradient. */
  primaryForSectionHeader?: string
}

/** Her old app theme as a palette, and the one paired with it. Both are stored as custom colours. */
const LEGACY_SCHEME_IDS: readonly string[] = ['legacy-primary', 'legacy-secondary']

export const isLegacySchemeId = (id: string | null | undefined): boolean =>
  LEGACY_SCHEME_IDS.includes(id ?? '')

/** Palettes of earlier versions, which stored designs may still name. */
const blurSchemes = new Map<string, Palette>([
  [
    'blur-avatar-light',
    {
      background: '#FFFFFF',
      primary: '#000000',
      secondary: '#000000',
      accent: '#FFFFFF',
      wallpaperPrimary: '#FFFFFF',
      wallpaperSecondary: '#F5F5F5',
      overlayStyle: 'light',
    },
  ],
  [
    'blur-avatar-dark',
    {
      background: '#000000',
      primary: '#FFFFFF',
      secondary: '#000000',
      accent: '#FFFFFF',
      wallpaperPrimary: '#1A1A1A',
      wallpaperSecondary: '#0A0A0A',
      overlayStyle: 'dark',
    },
  ],
])

/** The colours of a stored design. Custom colours count only if the scheme is "custom" or a legacy one. */
export function getAdaptiveColors(
  schemeId: string | null | undefined,
  customColors?: Partial<Palette> | null,
  wallpaper?: WallpaperStyle,
): TemplateColors {
  const blurScheme = blurSchemes.get(schemeId ?? '')
  if (blurScheme) return { ...blurScheme }
  const isCustom = schemeId === 'custom' || isLegacySchemeId(schemeId)
  const colors = isCustom && customColors ? completeCustomColors(customColors) : getColorSchemeById(schemeId)
  return isFaded(wallpaper) ? { ...colors, primaryForSectionHeader: '#1A1A1A' } : colors
}

/**
 * The colours that a template shows. Without cards, words in the second colour stand on the ground of the page, where
 * they can't be read in many schemes, and take the first colour.
 */
export const getEffectiveColors = (templateId: string, colors: TemplateColors): TemplateColors =>
  findTemplate(templateId)?.hasCards === false && getContrast(colors.secondary, colors.background) < 4.5
    ? { ...colors, secondary: colors.primary }
    : colors
