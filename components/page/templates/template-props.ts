import type { Ref } from 'react'
import { findTemplate } from '@/constants/page/templates'
import type { ProfileData, ProfileParts } from '@/services/page/profile-data'
import type { TemplateSettings } from '@/services/page/template-settings'
import { getDefaultFontPairing } from '@/utils/page/font-pairings'
import { getAdaptiveColors, type TemplateColors } from '@/utils/page/template-colors'
import {
  type BlurVariant,
  type GradientStyle,
  getBlurVariantForScheme,
  getEffectiveWallpaperType,
} from '@/utils/page/wallpaper'

/** All that a template draws. It reads and writes nothing itself. */
export type TemplateProps = Omit<ProfileData, 'username'> & {
  username: string
  /** She is looking at her own page. A client can't change her photo and is asked for nothing. */
  isHers: boolean
  /** Gets the ids of all links in their new order. Without this function they can't be dragged. */
  onLinksReorder?(ids: number[]): void
  colors: TemplateColors
  fontPairing: string
  showPortfolio: boolean
  showLinks: boolean
  showPricing: boolean
  showAbout: boolean
  showCreateSite: boolean
  /** The ids of all sections, hidden ones included. */
  sectionOrder: string[]
  /** One word for what she does, such as "Beauty". */
  serviceText: string
  wallpaperType: string
  /** Only a blurred wallpaper has a variant. */
  blurVariant?: BlurVariant
  /** The other fields of the wallpaper are only for templates that can show it. */
  wallpaperPattern?: string | null
  gradientStyle?: GradientStyle
}

export type TemplateHandle = {
  /** Brings a section into view: "profile", "portfolio", "links", "pricing" or "about". */
  scrollToSection(name: string): void
}

export type TemplateRootProps = TemplateProps & {
  /** The tab that is open in the editor. */
  activeCustomizationTab?: 'style' | 'sections' | 'template' | null
  ref?: Ref<TemplateHandle>
}

type Inputs = Pick<TemplateProps, 'isHers' | 'onLinksReorder'> & {
  templateId: string
  profileData: ProfileData
  /** Parts of the page that were never read. Their sections stay hidden, since an empty one would be a lie. */
  unread?: readonly (keyof ProfileParts)[]
  templateSettings: TemplateSettings
}

export function buildTemplateProps({
  templateId,
  profileData,
  unread = [],
  templateSettings: settings,
  ...given
}: Inputs): TemplateProps {
  const shows = (id: string, ...parts: (keyof ProfileParts)[]) =>
    settings.sections.find(section => section.id === id)?.enabled !== false &&
    !parts.some(part => unread.includes(part))
  const ownFonts = getDefaultFontPairing(templateId)
  return {
    ...profileData,
    ...given,
    username: profileData.username ?? '',
    colors: getAdaptiveColors(settings.colorScheme, settings.customColors, settings),
    fontPairing: ownFonts === 'default' ? settings.fontPairing : ownFonts,
    showPortfolio: shows('portfolio', 'portfolioImages'),
    showLinks: shows('links', 'links'),
    showPricing: shows('pricing', 'menu'),
    showAbout: shows('about', 'address', 'hours', 'policies'),
    showCreateSite: shows('create_site'),
    sectionOrder: settings.sections.map(({ id }) => id),
    serviceText: 'Beauty',
    wallpaperType: getEffectiveWallpaperType(templateId, settings.wallpaperType),
    blurVariant:
      settings.wallpaperType === 'blur' ? toBlurVariant(settings, profileData.avatarUrl) : undefined,
    ...toWallpaper(templateId, settings),
  }
}

/** The stored variant only says whether her photo is blurred. How light it is follows the colours. */
const toBlurVariant = ({ blurVariant, colorScheme }: TemplateSettings, avatarUrl: string | null) =>
  blurVariant === 'default' ? blurVariant : getBlurVariantForScheme(colorScheme, avatarUrl)

function toWallpaper(templateId: string, settings: TemplateSettings): Partial<TemplateProps> {
  const template = findTemplate(templateId)
  if (!template?.hasRichWallpapers) return {}
  const { wallpaperPattern, gradientStyle } = settings
  return {
    wallpaperPattern,
    gradientStyle: template.canFade ? gradientStyle : 'full',
  }
}
