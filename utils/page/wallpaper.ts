import { findTemplate } from '@/constants/page/templates'
import { isRecord, parseJson } from '../records'

export type WallpaperType = 'solid' | 'gradient' | 'pattern' | 'blur'
/** A diagonal gradient over the whole page, or one that fades out downwards. */
export type GradientStyle = 'full' | 'fade'
/** Soft shapes, or her blurred photo under a light or dark palette. */
export type BlurVariant = 'default' | 'avatar-light' | 'avatar-dark'

/** What the column `wallpaper_config` holds. */
export type WallpaperConfig =
  | { type: 'solid' }
  | { type: 'gradient'; style: GradientStyle }
  | { type: 'pattern'; pattern: string }
  | { type: 'blur'; variant: BlurVariant }

export type ResolvedWallpaper = {
  /** A `WallpaperType`, or one that this version of the app doesn't know and draws as solid. */
  type: string
  pattern: string | null
  gradientStyle: GradientStyle
  blurVariant: BlurVariant
}

/** What colours have to know of the wallpaper. */
export type WallpaperStyle = { wallpaperType: string; gradientStyle: GradientStyle }

export const DEFAULT_PATTERN = 'vertical-stripes'

export const createSolidConfig = (): WallpaperConfig => ({ type: 'solid' })

export const createGradientConfig = (style: GradientStyle = 'full'): WallpaperConfig => ({
  type: 'gradient',
  style,
})

export const createPatternConfig = (pattern: string): WallpaperConfig => ({ type: 'pattern', pattern })

export const createBlurConfig = (variant: BlurVariant = 'default'): WallpaperConfig => ({
  type: 'blur',
  variant,
})

/** Reads what is stored: an object or its JSON text, also with the names that earlier versions gave to its keys. */
export function loadWallpaperConfig(stored: unknown): ResolvedWallpaper {
  const document = typeof stored === 'string' ? parseJson(stored) : stored
  const config = isRecord(document) ? document : {}
  const type = typeof config.type === 'string' && config.type ? config.type : 'solid'
  const pattern = typeof config.pattern === 'string' && config.pattern ? config.pattern : DEFAULT_PATTERN
  return {
    type,
    pattern: type === 'pattern' ? pattern : null,
    gradientStyle: type === 'gradient' ? toGradientStyle(config) : 'full',
    blurVariant: type === 'blur' ? toBlurVariant(config) : 'default',
  }
}

function toGradientStyle(config: Record<string, unknown>): GradientStyle {
  const style = config.style ?? config.gradientStyle ?? config.gradient_style
  return style === 'fade' || style === 'soft' ? 'fade' : 'full'
}

function toBlurVariant(config: Record<string, unknown>): BlurVariant {
  const variant = config.variant ?? config.blurVariant ?? config.blur_variant
  if (variant === 'avatar-light' || variant === 'light') return 'avatar-light'
  if (variant === 'avatar-dark' || variant === 'dark') return 'avatar-dark'
  return 'default'
}

/** How her blurred photo looks under a colour scheme. Without a photo, or under most schemes, there are soft shapes. */
export function getBlurVariantForScheme(schemeId: string, avatarUrl: string | null): BlurVariant {
  if (!avatarUrl) return 'default'
  if (schemeId === 'light') return 'avatar-light'
  return schemeId === 'dark' ? 'avatar-dark' : 'default'
}

/** The wallpaper that a template shows: some have only one colour or a blurred photo. */
export const getEffectiveWallpaperType = (templateId: string, type: string): string =>
  type !== 'blur' && findTemplate(templateId)?.hasRichWallpapers === false ? 'solid' : type

export const isFaded = (wallpaper: WallpaperStyle | undefined): boolean =>
  wallpaper?.wallpaperType === 'gradient' && wallpaper.gradientStyle === 'fade'
