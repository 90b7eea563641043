import { StyleSheet, View } from 'react-native'
import type { BlurVariant, GradientStyle } from '@/utils/page/wallpaper'
import { BlurWallpaper } from './blur-wallpaper'
import { GradientBackground } from './gradient-background'
import { usePageLook } from './page-look'
import { PatternBackground } from './pattern-background'

type Props = {
  /** A type that this version of the app doesn't know is drawn as solid. */
  wallpaperType?: string
  wallpaperPattern?: string | null
  gradientStyle?: GradientStyle
  blurVariant?: BlurVariant
  avatarUrl?: string | null
}

/** The ground of the public page, in the colours of the look around it. Draw it first, and the page over it. */
export function WallpaperBackground({
  wallpaperType,
  wallpaperPattern,
  gradientStyle,
  blurVariant,
  avatarUrl,
}: Props) {
  const { background } = usePageLook().colors
  if (wallpaperType === 'gradient') return <GradientBackground gradientStyle={gradientStyle} />
  if (wallpaperType === 'blur') return <BlurWallpaper blurVariant={blurVariant} avatarUrl={avatarUrl} />
  return (
    <View style={[styles.fill, { backgroundColor: background }]}>
      {wallpaperType === 'pattern' && wallpaperPattern && <PatternBackground pattern={wallpaperPattern} />}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
