/*
 * Draws a wallpaper in miniature, filling whatever view it is put into. Blur goes its own way and
 * gets the colours as a prop, while the other kinds lie on the plain background inside a
 * `PageLook` that holds the colours. A gradient or pattern is laid over that background, so a kind
 * that matches neither leaves it bare. Blur in turn shows either a soft glow in the scheme's
 * colours or the photo, blurred and tinted.
 */
import { Image } from 'expo-image'
import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import { Defs, RadialGradient, Rect, Stop, Svg } from 'react-native-svg'
import type { Palette } from '@/utils/page/palette'
import type { BlurVariant, GradientStyle } from '@/utils/page/wallpaper'
import { Blur, BlurBackdrop } from '../../ui/surfaces/blur'
import { GradientBackground } from '../look/gradient-background'
import { PageLook } from '../look/page-look'
import { PatternBackground } from '../look/pattern-background'

export type Wallpaper = {
  colors: Palette
  wallpaperType: string
  gradientStyle?: GradientStyle
  /**
   * Needed for the kind "pattern". Without it, just the background is drawn.
   */
  wallpaperPattern?: string | null
  blurVariant?: BlurVariant
  /**
   * Matters for blur alone. Without a photo, each blur variant looks like the default one.
   */
  avatarUrl?: string | null
}

type Props = Wallpaper & {
  /** How dark the veil over her photo is in a dark scheme. */
  veil?: number
}

/** A wallpaper as small as a button. One that this version of the app doesn't know is drawn as solid. */
export function MiniWallpaper({ colors, wallpaperType, gradientStyle, wallpaperPattern, ...blur }: Props) {
  if (wallpaperType === 'blur') return <MiniBlur colors={colors} {...blur} />
  return (
    <PageLook colors={colors}>
      <View style={[styles.fill, { backgroundColor: colors.background }]}>
        {wallpaperType === 'gradient' && <GradientBackground mini gradientStyle={gradientStyle} />}
        {wallpaperType === 'pattern' && wallpaperPattern && (
          <PatternBackground mini pattern={wallpaperPattern} />
        )}
      </View>
    </PageLook>
  )
}

type BlurProps = Pick<Props, 'colors' | 'blurVariant' | 'avatarUrl' | 'veil'>

function MiniBlur({ colors, blurVariant = 'default', avatarUrl, veil = 0.5 }: BlurProps) {
  // Many of these can be on screen at once, and in a browser their gradients share one document,
  // so each needs an id of its own. The hook stands before the early return because hooks must run
  // on each render.
  const id = useId()
  const ground = { backgroundColor: colors.wallpaperSecondary }
  // The glow fades from 0.9 in the middle to nothing at 70% of the side, which is almost the
  // corner of a square at 70.7%, so the second wallpaper colour shows towards the edges.
  if (!avatarUrl || blurVariant === 'default')
    return (
      <View style={[styles.fill, ground]}>
        <Svg width="100%" height="100%">
          <Defs>
            <RadialGradient id={id} cx="50%" cy="50%" r="70%">
              <Stop offset={0} stopColor={colors.background} stopOpacity={0.9} />
              <Stop offset={0.5} stopColor={colors.background} stopOpacity={0.5} />
              <Stop offset={1} stopColor={colors.background} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Rect width="100%" height="100%" fill={`url(#${id})`} />
        </Svg>
      </View>
    )
  // Variants other than "default" and "avatar-dark" are drawn light, with no veil. The dark one
  // has a fainter photo, 0.75 against 0.85, a stronger blur and a black layer as opaque as `veil`
  // says.
  const isDark = blurVariant === 'avatar-dark'
  return (
    <View style={styles.fill}>
      <BlurBackdrop
        backdrop={
          <View style={[styles.fill, ground]}>
            <Image
              source={avatarUrl}
              blurRadius={10}
              contentFit="cover"
              style={[styles.fill, { opacity: isDark ? 0.75 : 0.85 }]}
            />
          </View>
        }
      >
        <Blur needsNoVeil intensity={isDark ? 30 : 25} tint={isDark ? 'dark' : 'light'} />
      </BlurBackdrop>
      {isDark && <View style={[styles.fill, { backgroundColor: '#000', opacity: veil }]} />}
    </View>
  )
}

/**
 * Takes its size from the parent, which must have one, and leaves presses to the button around it.
 */
const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
