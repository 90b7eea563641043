/**
 * The app's palette, light whatever the phone is set to. To make a colour translucent, parts append two hexadecimal
 * digits to it, so colours written as "#" and six digits must stay that way.
 */
export const Colors = {
  text: '#1a1a1a',
  background: '#fff',
  icon: '#666666',
  iconLight: '#999999',
  subtext: '#999999',
  textPrimary: '#1A1A1A',
  textSecondary: '#666666',
  textTertiary: '#767679',
  textInverse: '#FFFFFF',
  textLabel: '#6B7280',
  textPlaceholder: '#A1A1AA',
  cardBackground: 'rgba(118, 118, 128, 0.08)',
  backgroundSecondary: 'rgba(118, 118, 128, 0.08)',
  backgroundTertiary: '#F3F4F7',
  backgroundInput: 'rgba(118, 118, 128, 0.12)',
  cardHighlight: '#F8F9FA',
  modalBackground: '#FFFFFF',
  accent1: '#FF3B6A',
  primary: '#758BFD',
  secondary: '#8B5CF6',
  success: '#0D9488',
  warning: '#FBBF24',
  /** For text. */
  warningDark: '#B45309',
  error: '#EF4444',
  destructive: '#FF3B30',
  successLight: '#DCFCE7',
  warningLight: '#FEF3C7',
  errorLight: '#FEE2E2',
  cardShadow: { elevation: 8 },
  primaryDark: '#5A6FDA',
  primaryLight: '#E7EDFF',
  border: 'rgba(118, 118, 128, 0.2)',
  borderLight: 'rgba(118, 118, 128, 0.12)',
  inputBorder: 'rgba(118, 118, 128, 0.12)',
  separatorLight: 'rgba(60, 60, 67, 0.08)',
  shadow: 'rgba(0, 0, 0, 0.1)',
  buttonAccent: '#758BFD',
  buttonText: '#FFFFFF',
  highlight: 'rgba(117, 139, 253, 0.1)',
  disabled: '#D3D3D3',
} as const

export const lightTheme = { ...Colors }
