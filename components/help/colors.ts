import { Colors } from '@/constants/colors'
import { getColorBySection } from '@/utils/appointment-colors'
import { blendColors, hexToRgb, rgbToHex } from '@/utils/page/colors'
import { getLuminance } from '@/utils/page/overlay'

/** Falls back to the app's own blue if the colour isn't six hex digits. */
const toRgb = (color: string) => hexToRgb(color.trim()) ?? { r: 117, g: 139, b: 253 }

export function toRgba(color: string, opacity: number): string {
  const { r, g, b } = toRgb(color)
  return `rgba(${r}, ${g}, ${b}, ${opacity})`
}

/** How light a colour over white looks, from 0 to 1. */
const luminance = (color: string, opacity: number): number =>
  getLuminance(rgbToHex(blendColors(toRgb(color), { r: 255, g: 255, b: 255 }, opacity))) ?? 0

/**
 * The text colour on a gradient between two opacities of a colour: dark or white, whichever stays more readable at its
 * worst spot.
 */
export function inkOn(color: string, [most, least]: readonly [number, number]): string {
  const onDarkest = (luminance(color, most) + 0.05) / (luminance(Colors.textPrimary, 1) + 0.05)
  const onLightest = 1.05 / (luminance(color, least) + 0.05)
  return onDarkest >= onLightest ? Colors.textPrimary : Colors.textInverse
}

/** Guides and questions take their colour from their place in the list. */
export function getHowToPalette(index: number) {
  const { text, background } = getColorBySection(index)
  return { accent: text, tint: background, border: toRgba(text, 0.28) }
}

/** A news card takes the colour set in the news item, or else one from its place in the list. */
export function deriveNewsCardPalette({ accent_hex }: { accent_hex: string | null }, index: number) {
  const hasAccent = accent_hex !== null && hexToRgb(accent_hex.trim()) !== undefined
  const { text, background } = getColorBySection(index)
  const color = hasAccent ? accent_hex : text
  const opacities = hasAccent ? ([0.96, 0.72] as const) : ([0.88, 0.72] as const)
  return {
    gradient: [toRgba(color, opacities[0]), toRgba(color, opacities[1])] as const,
    border: toRgba(color, hasAccent ? 0.45 : 0.35),
    chipBg: hasAccent ? toRgba(color, 0.22) : toRgba(background, 0.24),
    ink: inkOn(color, opacities),
  }
}
