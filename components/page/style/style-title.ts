import type { TemplateSettings } from '@/services/page/template-settings'
import { normalizeToHex } from '@/utils/page/colors'
import { getFontPairingName } from '@/utils/page/font-pairings'
import { getSchemeName } from './swatches'

/** Names what she has picked. Of colours, only those she has picked since her design was `former`. */
export function getStyleTitle(
  { colorScheme, customColors, fontPairing }: TemplateSettings,
  former: TemplateSettings | undefined,
  isFontMode: boolean,
): string {
  if (isFontMode) return getFontPairingName(fontPairing) ?? 'Font Pairing'
  if (colorScheme === former?.colorScheme && customColors?.background === former.customColors?.background)
    return 'Style Manager'
  return colorScheme === 'custom'
    ? (normalizeToHex(customColors?.background)?.toUpperCase() ?? 'Custom')
    : getSchemeName(colorScheme)
}
