import { colorSchemes, getColorSchemeById } from '@/constants/page/color-schemes'
import { readCustomColors } from '@/utils/page/custom-colors'
import { normalizeFontPairingId } from '@/utils/page/font-pairings'
import { getEffectiveOverlayStyle } from '@/utils/page/overlay'
import type { Palette } from '@/utils/page/palette'
import {
  type BlurVariant,
  createBlurConfig,
  createGradientConfig,
  createPatternConfig,
  createSolidConfig,
  DEFAULT_PATTERN,
  type GradientStyle,
  getBlurVariantForScheme,
  loadWallpaperConfig,
  type WallpaperConfig,
} from '@/utils/page/wallpaper'
import type { Row } from '../backend/supabase'
import type { DesignFields } from './design'

/** A part of her page. Its id is a key of `sectionFlags`, or one that this version of the app doesn't know. */
export type TemplateSection = { id: string; enabled: boolean }

/** The design of her page. */
export type TemplateSettings = {
  /** A `TemplateId`, or one that this version of the app doesn't know. */
  templateId: string
  /** The id of a colour scheme; "custom" and the legacy ones take `customColors`. */
  colorScheme: string
  customColors: Palette | null
  fontPairing: string
  wallpaperType: string
  wallpaperPattern: string | null
  gradientStyle: GradientStyle
  blurVariant: BlurVariant
  /** In the order of the page, with at least one that shows. */
  sections: TemplateSection[]
}

/** All parts of a page in their first order, with the columns that show or hide them. */
const sectionFlags = {
  portfolio: 'show_portfolio',
  links: 'show_links',
  pricing: 'show_pricing',
  about: 'show_about',
  create_site: 'show_create_site',
} as const

const flagOf = (id: string) =>
  Object.hasOwn(sectionFlags, id) ? sectionFlags[id as keyof typeof sectionFlags] : undefined

/** Reads a stored design. Whatever it leaves out is as on a new page. */
export function toTemplateSettings(design: Partial<Row<'templates'>>): TemplateSettings {
  const templateId = design.template_id || 'default'
  const colorScheme = design.color_scheme_id || 'light'
  const wallpaper = loadWallpaperConfig(design.wallpaper_config)
  return {
    templateId,
    colorScheme,
    customColors: readCustomColors(design.custom_colors),
    fontPairing: normalizeFontPairingId(design.font_pairing_id, templateId),
    wallpaperType: wallpaper.type,
    wallpaperPattern: wallpaper.pattern,
    gradientStyle: wallpaper.gradientStyle,
    blurVariant: wallpaper.blurVariant,
    sections: toSections(design),
  }
}

/** What is stored of a design. A wallpaper that this version of the app doesn't know stays as it is. */
export function toDesign(settings: TemplateSettings, avatarUrl: string | null): DesignFields {
  const { templateId, colorScheme, customColors, sections } = settings
  const colors = customColors ?? getColorSchemeById(colorScheme)
  // What an earlier save stored may belong to another wallpaper, so a known scheme says it anew.
  const overlayStyle = (colorSchemes.get(colorScheme) ?? colors).overlayStyle
  const shows = (id: string) => sections.find(section => section.id === id)?.enabled !== false
  return {
    template_id: templateId,
    color_scheme_id: colorScheme,
    custom_colors: {
      ...colors,
      overlayStyle: getEffectiveOverlayStyle({ ...colors, overlayStyle }, settings),
    },
    font_pairing_id: normalizeFontPairingId(settings.fontPairing, templateId),
    wallpaper_config: toWallpaperConfig(settings, getBlurVariantForScheme(colorScheme, avatarUrl)),
    show_portfolio: shows('portfolio'),
    show_links: shows('links'),
    show_pricing: shows('pricing'),
    show_about: shows('about'),
    show_create_site: shows('create_site'),
    section_order: sections.map(({ id }) => id),
  }
}

function toWallpaperConfig(
  settings: TemplateSettings,
  blurVariant: BlurVariant,
): WallpaperConfig | undefined {
  switch (settings.wallpaperType) {
    case 'solid':
      return createSolidConfig()
    case 'gradient':
      return createGradientConfig(settings.gradientStyle)
    case 'pattern':
      return createPatternConfig(settings.wallpaperPattern || DEFAULT_PATTERN)
    case 'blur':
      return createBlurConfig(blurVariant)
  }
}

function toSections(design: Partial<Row<'templates'>>): TemplateSection[] {
  // "services" is an older name.
  const order = (design.section_order ?? []).map(id => (id === 'services' ? 'pricing' : id))
  const sections = [...new Set([...order, ...Object.keys(sectionFlags)])].map(id => {
    const flag = flagOf(id)
    return { id, enabled: !flag || design[flag] !== false }
  })
  return sections.some(({ enabled }) => enabled)
    ? sections
    : sections.map((section, place) => ({ ...section, enabled: place === 0 }))
}
