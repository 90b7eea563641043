/*
 * Turns the app's colours into the opaque hex values that go into the appearance of Stripe's
 * payment sheet. `buildPaymentSheetAppearance` sends each colour through `toStripeHex` with a
 * fallback of its own, and translucent colours are blended by `overWhite`.
 */
import { Colors } from '@/constants/colors'

/**
 * Blends each channel with 255 by its alpha: 118 at 0.08 gives 9.44 + 234.6, rounded to 244, or
 * f4. The clamp keeps a channel such as 300 within two hex digits.
 */
const overWhite = (red: number, green: number, blue: number, alpha: number) =>
  `#${[red, green, blue]
    .map(channel => Math.min(255, Math.max(0, Math.round(channel * alpha + 255 * (1 - alpha)))))
    .map(channel => channel.toString(16).padStart(2, '0'))
    .join('')}`

/** Stripe's sheet only takes opaque colours, so translucent ones become what they look like on white. */
export function toStripeHex(color: string | undefined, fallback: string): string {
  if (!color) return fallback
  // No match leaves `digits` undefined, and so does a four-digit colour. The `rgb` pattern below
  // then gets its turn.
  const [, digits] = color.match(/^#?([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i) ?? []
  if (digits?.length === 3) return `#${[...digits].map(digit => digit + digit).join('')}`
  if (digits?.length === 6) return `#${digits}`
  if (digits) {
    // The eight digits are read as pairs at offsets 0, 2, 4 and 6, with alpha last. It is divided
    // by 255 to get a share from 0 to 1.
    const [red = 0, green = 0, blue = 0, alpha = 0] = [0, 2, 4, 6].map(at =>
      Number.parseInt(digits.slice(at, at + 2), 16),
    )
    return overWhite(red, green, blue, alpha / 255)
  }
  // Strict about spaces: they may follow a comma but not the opening bracket. Without a fourth
  // number alpha is 1.
  const channels = color.match(/^rgba?\((\d+),\s*(\d+),\s*(\d+)(?:,\s*(\d*\.?\d+))?\)$/i)
  if (!channels) return fallback
  const [, red, green, blue, alpha = 1] = channels
  return overWhite(Number(red), Number(green), Number(blue), Number(alpha))
}

/** Stripe's payment sheet in the colours of the app. */
export function buildPaymentSheetAppearance() {
  const primary = toStripeHex(Colors.primary, '#635BFF')
  const secondaryText = toStripeHex(Colors.textSecondary, '#6B7280')
  return {
    colors: {
      primary,
      background: toStripeHex(Colors.background, '#FFFFFF'),
      componentBackground: toStripeHex(Colors.backgroundSecondary, '#F3F4F6'),
      componentBorder: toStripeHex(Colors.borderLight, '#E5E7EB'),
      primaryText: toStripeHex(Colors.textPrimary, '#111827'),
      secondaryText,
      placeholderText: secondaryText,
    },
    shapes: { borderRadius: 14, borderWidth: 1 },
    primaryButton: {
      colors: { background: primary, border: primary, text: '#FFFFFF' },
      shapes: { borderRadius: 12, borderWidth: 0 },
    },
  }
}
