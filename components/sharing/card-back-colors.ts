import { getCardColors, pickVisible } from '@/utils/page/card-colors'
import type { TemplateColors } from '@/utils/page/template-colors'
import type { BusinessCardTemplate, CardBackColors } from '../page/cards/card-designs'

/** The code lies on white, where a camera must be able to tell it apart. */
const tile = '#FFFFFF'

/** `page` are the colours of her page, which the cards of the category "custom" have. */
export function toBackColors(
  { backColors }: Pick<BusinessCardTemplate, 'backColors'>,
  page: TemplateColors,
): CardBackColors {
  if (backColors) return { ...backColors, qrColor: pickVisible(tile, backColors.qrColor) }
  const { ground, text } = getCardColors(page)
  const { primary, wallpaperPrimary } = page
  return {
    backgroundColor: ground,
    qrColor: pickVisible(tile, wallpaperPrimary, primary),
    accentColor: wallpaperPrimary,
    textColor: text,
  }
}
