import { Colors } from '@/constants/colors'
import { getColorBySection } from '@/utils/appointment-colors'

/** The red, green and blue of a six-digit hex colour, with or without "#". */
function hexToRgb(color: string): number[] | undefined {
  const digits = color.replace('#', '').trim()
  if (!/^[\da-f]{6}$/i.test(digits)) return undefined
  return [0, 2, 4].map(at => Number.parseInt(digits.slice(at, at + 2), 16))
}

/** Falls back to the app's own blue if the colour isn't six hex digits. */
const toRgb = (color: string) => hexToRgb(color) ?? [117, 139, 253]

export const toRgba = (color: string, opacity: number): string =>
  `rgba(${toRgb(color).join(', ')}, ${opacity})`

/** How light a colour over white looks, from 0 to 1. */
function luminance(color: string, opacity: number): number {
  const [red = 0, green = 0, blue = 0] = toRgb(color)
    .map(channel => (channel * opacity) / 255 + 1 - opacity)
    .map(channel => (channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4))
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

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
  const hasAccent = accent_hex !== null && hexToRgb(accent_hex) !== undefined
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
