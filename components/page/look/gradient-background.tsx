/*
 * Fills its parent with a gradient from the look's `background` to its `wallpaperSecondary`. The
 * style 'fade' runs downwards and goes on to a third colour; with another style or none, the
 * gradient runs diagonally. Both take their colours from `usePageLook`, so they have to be drawn
 * inside a `PageLook`.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useId, useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Defs, Pattern, Rect, Stop, Svg, LinearGradient as SvgGradient } from 'react-native-svg'
import { FADE_END, FADE_LEG } from '@/utils/page/fade'
import type { GradientStyle } from '@/utils/page/wallpaper'
import { usePageLook } from './page-look'

type Props = {
  gradientStyle?: GradientStyle
  /** For a swatch, where the fade ends in a chequered ground. */
  mini?: boolean
}

export const GradientBackground = ({ gradientStyle, mini = false }: Props) =>
  gradientStyle === 'fade' ? <Fade mini={mini} /> : <FullGradient />

/** From corner to corner. It only reaches its second colour a little outside the page. */
function FullGradient() {
  const id = useId()
  const { colors } = usePageLook()
  // Empty until the first layout, so the first render takes the size of the window. The box's own
  // size matters because the gradient is laid out in its units: for 400 by 800 it ends at (460,
  // 920), and the far corner is 1 / 1.15, about 87%, of the way to the second colour.
  const [measured, setMeasured] = useState<{ width: number; height: number }>()
  const window = useWindowDimensions()
  const { width, height } = measured ?? window
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // A box without width or height would give a view box that draws nothing, so the size before
    // it is kept.
    if (layout.width && layout.height) setMeasured(layout)
  }
  return (
    <View style={styles.fill} onLayout={measure}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`} preserveAspectRatio="none">
        <Defs>
          <SvgGradient
            id={id}
            gradientUnits="userSpaceOnUse"
            x1={0}
            y1={0}
            x2={1.15 * width}
            y2={1.15 * height}
          >
            <Stop offset={0} stopColor={colors.background} />
            <Stop offset={1} stopColor={colors.wallpaperSecondary} />
          </SvgGradient>
        </Defs>
        <Rect width={width} height={height} fill={`url(#${id})`} />
      </Svg>
    </View>
  )
}

/** Downwards into light grey, which it reaches somewhat below the middle of the page. */
function Fade({ mini }: { mini: boolean }) {
  const { background, wallpaperSecondary } = usePageLook().colors
  return (
    <View style={styles.fill}>
      {mini && <Checkerboard />}
      <LinearGradient
        colors={[background, wallpaperSecondary, mini ? 'rgba(243, 244, 247, 0)' : FADE_END]}
        locations={mini ? [0, 0.5, 1] : [0, FADE_LEG, 2 * FADE_LEG]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  )
}

function Checkerboard() {
  // Several swatches can be on one browser page, and each has to refer to its own pattern.
  const id = useId()
  return (
    <Svg width="100%" height="100%">
      <Defs>
        <Pattern id={id} patternUnits="userSpaceOnUse" width={16} height={16}>
          <Rect width={16} height={16} fill="#FFFFFF" />
          <Rect x={8} width={8} height={8} fill="#E5E7EB" />
          <Rect y={8} width={8} height={8} fill="#E5E7EB" />
        </Pattern>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  )
}

/**
 * Touches go through to what lies behind.
 */
const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
