import { getColors } from 'react-native-image-colors'

/** The main colours of a picture, the most striking first. Fails if the picture can't be had. */
export async function readImageColors(url: string): Promise<string[]> {
  const colors = await getColors(url, { fallback: '#808080' })
  if (colors.platform === 'ios') return [colors.primary, colors.secondary, colors.detail, colors.background]
  const { vibrant, lightVibrant, darkVibrant, muted, lightMuted, darkMuted, dominant } = colors
  return [vibrant, lightVibrant, darkVibrant, muted, lightMuted, darkMuted, dominant]
}
