import { pickContrasting } from './overlay'
import type { TemplateColors } from './template-colors'

/** The first colour that stands out from its ground, else black or white. */
export const pickVisible = (ground: string, ...colors: string[]) => pickContrasting(3, ground, colors)

/** The colours of a business card in those of her page. `accent` is for marks and the link. */
type CardColors = { ground: string; text: string; accent: string }

export function getCardColors({ background, primary, wallpaperPrimary }: TemplateColors): CardColors {
  const text = pickVisible(background, primary)
  return { ground: background, text, accent: pickVisible(background, wallpaperPrimary, text) }
}

/** The same for the card that is filled with the colour of her wallpaper. */
export function getBoldCardColors({ accent, primary, wallpaperPrimary }: TemplateColors): CardColors {
  const text = pickVisible(wallpaperPrimary, accent, primary)
  return { ground: wallpaperPrimary, text, accent: text }
}
