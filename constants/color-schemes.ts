/**
 * Black on light grey: the colours of her public page and of her day on the dashboard. They have six digits, so that
 * two more can make them translucent.
 */
export const lightScheme = {
  background: '#F3F4F7',
  primary: '#000000',
  secondary: '#1A1A1A',
  accent: '#FFFFFF',
  wallpaperPrimary: '#83858c',
  wallpaperSecondary: '#E5E7EA',
} as const
