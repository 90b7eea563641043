import type { ColorScheme } from '@/utils/page/palette'

/**
 * Black on light grey: the colours of her page and of her day on the dashboard until she chooses others. It stands apart
 * from the other schemes, so that the start of the app needn't load them.
 */
export const lightScheme = {
  name: 'Light',
  background: '#F3F4F7',
  primary: '#000000',
  secondary: '#1A1A1A',
  accent: '#FFFFFF',
  wallpaperPrimary: '#83858c',
  wallpaperSecondary: '#E5E7EA',
  overlayStyle: 'light',
} as const satisfies ColorScheme
