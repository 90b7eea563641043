import type { PropsWithChildren } from 'react'
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { Blur } from './blur'

type GlassProps = {
  /** The strength of the blur, from 0 to 100. */
  intensity?: number
  borderRadius?: number
  showBorder?: boolean
  borderColor?: ColorValue
  /** A colour over the blur, which keeps text on the glass readable. */
  androidFallbackColor?: ColorValue
  tintColor?: ColorValue
  tintOpacity?: number
  /** Whether the blur takes touches. The other layers never do. */
  pointerEvents?: ViewStyle['pointerEvents']
  /** These name native materials that Android doesn't have, so they make no difference. */
  glassEffectStyle?: string
  tint?: string
}

type ContainerProps = PropsWithChildren<GlassProps> & {
  style?: StyleProp<ViewStyle>
  /** Draws only the glass, to go behind what the caller lays out itself. */
  backgroundOnly?: boolean
}

/** A surface of frosted glass. `style` shapes the surface, and the children are in a layer that fills it. */
export function GlassContainer({
  children,
  style,
  borderRadius = 24,
  backgroundOnly = false,
  ...glass
}: ContainerProps) {
  if (backgroundOnly) return <GlassBackground borderRadius={borderRadius} {...glass} />
  return (
    <View style={[styles.clip, { borderRadius }, style]}>
      <GlassBackground borderRadius={borderRadius} {...glass} />
      <View style={styles.content}>{children}</View>
    </View>
  )
}

/** The glass alone, filling its parent. */
export function GlassBackground({
  intensity = 60,
  borderRadius = 0,
  showBorder = false,
  borderColor = 'rgba(0, 0, 0, 0.1)',
  androidFallbackColor = 'rgba(255, 255, 255, 0.85)',
  tintColor,
  tintOpacity = 0.15,
  pointerEvents = 'none',
}: GlassProps) {
  const layer = [styles.layer, { borderRadius }]
  return (
    <>
      <Blur intensity={intensity} style={{ borderRadius, pointerEvents }} />
      {showBorder && <View style={[layer, styles.hairline, { borderColor }]} />}
      <View style={[layer, { backgroundColor: androidFallbackColor }]} />
      {tintColor && <View style={[layer, { backgroundColor: tintColor, opacity: tintOpacity }]} />}
    </>
  )
}

type BannerProps = PropsWithChildren<{ style?: StyleProp<ViewStyle>; borderRadius?: number }>

export function GlassBanner({ children, style, borderRadius = 18 }: BannerProps) {
  return (
    <View style={[styles.clip, styles.banner, { borderRadius }, style]}>
      <Blur intensity={80} />
      <View style={[styles.layer, styles.bannerFill]} />
      <View style={styles.content}>{children}</View>
    </View>
  )
}

type CircleProps = PropsWithChildren<{
  size?: number
  style?: StyleProp<ViewStyle>
  isPrimary?: boolean
  glassEffectStyle?: string
}>

/** The round face of an action button. */
export function GlassCircle({ children, size = 52, style, isPrimary = false }: CircleProps) {
  return (
    <View
      style={[
        styles.clip,
        styles.circle,
        isPrimary && styles.primaryCircle,
        { width: size, height: size, borderRadius: size / 2 },
        style,
      ]}
    >
      {!isPrimary && <View style={[styles.layer, styles.cover]} />}
      <View style={[StyleSheet.absoluteFill, styles.centred]}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  // Takes the full height of the surface, so that a list on it scrolls.
  content: { flexGrow: 1, flexShrink: 1 },
  hairline: { borderWidth: StyleSheet.hairlineWidth },
  banner: { marginHorizontal: 8, boxShadow: '0 2px 6px rgba(0, 0, 0, 0.2)' },
  bannerFill: { backgroundColor: Colors.primary, opacity: 0.85 },
  circle: {
    borderWidth: 1,
    borderColor: Colors.borderLight,
    backgroundColor: Colors.background,
    boxShadow: '0 3px 10px rgba(0, 0, 0, 0.2)',
  },
  primaryCircle: { borderColor: Colors.primary, backgroundColor: Colors.primary },
  cover: { backgroundColor: 'rgba(255, 255, 255, 0.85)' },
  centred: { alignItems: 'center', justifyContent: 'center' },
})
