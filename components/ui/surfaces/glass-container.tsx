import type { PropsWithChildren } from 'react'
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { Blur } from './blur'

type GlassProps = {
  /** The strength of the blur, from 0 to 100. */
  intensity?: number
  borderRadius?: number
  showBorder?: boolean
  /** A colour over the blur, which keeps text on the glass readable. */
  androidFallbackColor?: ColorValue
  tintColor?: ColorValue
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
  androidFallbackColor = 'rgba(255, 255, 255, 0.85)',
  tintColor,
}: GlassProps) {
  const layer = [styles.layer, { borderRadius }]
  return (
    <>
      <Blur intensity={intensity} style={{ borderRadius, pointerEvents: 'none' }} />
      {showBorder && <View style={[layer, styles.hairline]} />}
      <View style={[layer, { backgroundColor: androidFallbackColor }]} />
      {tintColor && <View style={[layer, { backgroundColor: tintColor, opacity: 0.15 }]} />}
    </>
  )
}

type CircleProps = PropsWithChildren<{
  size?: number
  isPrimary?: boolean
}>

/** The round face of an action button. */
export function GlassCircle({ children, size = 52, isPrimary = false }: CircleProps) {
  return (
    <View
      style={[
        styles.clip,
        styles.circle,
        isPrimary && styles.primaryCircle,
        { width: size, height: size, borderRadius: size / 2 },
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
  hairline: { borderWidth: StyleSheet.hairlineWidth, borderColor: 'rgba(0, 0, 0, 0.1)' },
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
