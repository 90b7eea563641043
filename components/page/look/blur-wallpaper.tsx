/*
 * Fills the page with one of two backgrounds, both finished with a repeated grain. The first is a
 * picture of shapes tinted in the page's background colour over the secondary one. The second puts
 * the photo, partly transparent, over the background colour, then blurs it and adds a thin veil.
 * Neither takes touches.
 */
import { Image } from 'expo-image'
import { Image as Picture, StyleSheet, View } from 'react-native'
import type { BlurVariant } from '@/utils/page/wallpaper'
import { Blur, BlurBackdrop } from '../../ui/surfaces/blur'
import { usePageLook } from './page-look'

type Props = { blurVariant?: BlurVariant; avatarUrl?: string | null }

/**
 * `photo`, `veil` and `grain` are strengths or colours of separate layers, and `blur` is the
 * intensity of the glass. The dark look shows less of the photo and blurs it more.
 */
const photoLooks = {
  'avatar-light': { photo: 0.65, blur: 65, tint: 'light', veil: 'rgba(255, 255, 255, 0.01)', grain: 0.2 },
  'avatar-dark': { photo: 0.55, blur: 85, tint: 'dark', veil: 'rgba(0, 0, 0, 0.12)', grain: 0.12 },
} as const

/** Her blurred photo, or soft shapes where the design has none or she has no photo. */
export function BlurWallpaper({ blurVariant = 'default', avatarUrl }: Props) {
  const { background, wallpaperSecondary } = usePageLook().colors
  // An address of nothing but spaces becomes empty here and counts as no photo.
  const photo = avatarUrl?.trim()
  if (!photo || blurVariant === 'default')
    return (
      <View style={[styles.wallpaper, { backgroundColor: wallpaperSecondary }]}>
        <Picture
          source={require('@/assets/images/soft-shapes.png')}
          tintColor={background}
          resizeMode="stretch"
          style={styles.picture}
        />
        <Picture
          source={require('@/assets/images/grain.png')}
          resizeMode="repeat"
          style={[styles.picture, { opacity: 0.15 }]}
        />
      </View>
    )
  // 'default' has already returned above, so each other variant needs an entry in `photoLooks`.
  const look = photoLooks[blurVariant]
  return (
    <View style={styles.wallpaper}>
      <BlurBackdrop
        backdrop={
          <View style={[styles.picture, { backgroundColor: background }]}>
            <Image
              source={photo}
              blurRadius={10}
              contentFit="cover"
              style={[styles.photo, { opacity: look.photo }]}
            />
          </View>
        }
      >
        <Blur needsNoVeil intensity={look.blur} tint={look.tint} />
      </BlurBackdrop>
      <View style={[styles.picture, { backgroundColor: look.veil }]} />
      <Picture
        source={require('@/assets/images/grain-grey.png')}
        resizeMode="repeat"
        style={[styles.picture, { opacity: look.grain }]}
      />
    </View>
  )
}

/**
 * The wallpaper cuts off what the photo extends beyond it, 20 points on each side.
 */
const styles = StyleSheet.create({
  wallpaper: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  /** Larger than the page, since a blurred picture has soft edges. */
  photo: { position: 'absolute', top: -20, right: -20, bottom: -20, left: -20 },
})
