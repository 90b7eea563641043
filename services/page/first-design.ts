import { getColorSchemeById } from '@/constants/page/color-schemes'
import { gradientColorSchemes } from '@/constants/page/gradient-schemes'
import { PROFILE_THEMES } from '@/constants/profile-themes'
import { createGradientConfig } from '@/utils/page/wallpaper'
import type { DesignFields } from './design'

/** The colour scheme that is named like one of her app themes. */
export function mapThemeIdToColorSchemeId(themeId: number | null | undefined): string {
  const theme = PROFILE_THEMES.find(({ id }) => id === themeId)
  const schemeId = theme?.name.toLowerCase().replace(/\s+/g, '_') ?? ''
  return gradientColorSchemes.has(schemeId) ? schemeId : 'orvi'
}

/** What her page looks like until she designs it: like the theme that she once chose for the app, if she did. */
export function getFirstDesign(themeId: number | null | undefined): DesignFields {
  if (!themeId) return {}
  const schemeId = mapThemeIdToColorSchemeId(themeId)
  return {
    template_id: 'default',
    color_scheme_id: schemeId,
    font_pairing_id: 'default',
    wallpaper_config: createGradientConfig('fade'),
    custom_colors: getColorSchemeById(schemeId),
  }
}
