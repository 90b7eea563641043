import { colorSchemes } from '@/constants/page/color-schemes'
import { isLegacySchemeId } from '@/utils/page/template-colors'
import {
  DEFAULT_PATTERN,
  type GradientStyle,
  getBlurVariantForScheme,
  type WallpaperType,
} from '@/utils/page/wallpaper'
import type { SwatchScheme } from '../style/swatches'
import type { Edit } from './change-history'

export const pickWallpaperType =
  (wallpaperType: WallpaperType): Edit =>
  ({ wallpaperPattern }) => ({
    wallpaperType,
    wallpaperPattern: wallpaperType === 'pattern' ? wallpaperPattern || DEFAULT_PATTERN : wallpaperPattern,
  })

export const pickGradientStyle =
  (gradientStyle: GradientStyle): Edit =>
  design =>
    gradientStyle === design.gradientStyle ? undefined : { gradientStyle }

/** Colours that belong to no scheme, as those from her photo, are stored as her own. */
export const pickColors =
  ({ id, colors }: Pick<SwatchScheme, 'id' | 'colors'>): Edit =>
  () => ({
    colorScheme: colorSchemes.has(id) || isLegacySchemeId(id) ? id : 'custom',
    customColors: colors,
  })

export const pickPattern =
  (wallpaperPattern: string): Edit =>
  () => ({ wallpaperPattern })

export const pickFontPairing =
  (fontPairing: string): Edit =>
  design =>
    fontPairing === design.fontPairing ? undefined : { fontPairing }

/** After she has picked colours or a blurred wallpaper: a light and a dark page show her photo. */
export const matchBlur =
  (avatarUrl: string | null): Edit =>
  ({ wallpaperType, colorScheme, blurVariant: former }) => {
    const blurVariant = getBlurVariantForScheme(colorScheme, avatarUrl)
    return wallpaperType === 'blur' && blurVariant !== former ? { blurVariant } : undefined
  }
