/*
 * Draws a sheet at the bottom of the screen with a frosted icon, two twinkling sparkles, a short
 * message and a button that goes back to the screen before. It keeps no state: the screen's size
 * and insets place the parts, and the declared animations run without any code that starts or
 * stops them.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { router } from 'expo-router'
import { useEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Svg, { Path } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { Pressable } from '../../ui/buttons/pressable'
import { playLightImpact } from '../../ui/motion/haptics'
import { Blur } from '../../ui/surfaces/blur'
import { ThemedText } from '../../ui/text/themed-text'
import { DriftingColors } from './drifting-colors'
import { TemplateIcon } from './icons'

/** Tells her that she will be able to choose a template. */
export function ComingSoonModal() {
  // The sparkles are placed from the edges of the column, which is 24 points narrower on either
  // side. At a width of 390 its middle is at 171, and the first sparkle's right edge is 390 / 2 -
  // 60 = 135 from the right, so it ends 36 points past the middle.
  const { width } = useWindowDimensions()
  // Added to the 24 points below the button, so that it stays clear of the system's area there: an
  // inset of 34 gives 58.
  const { bottom } = useSafeAreaInsets()
  // The empty list makes this a single tap as the sheet appears, not one for each time it is drawn
  // again.
  useEffect(playLightImpact, [])
  return (
    <View style={styles.sheet}>
      <Animated.View style={[styles.column, { paddingBottom: bottom + 24 }, motion.content]}>
        <DriftingColors />
        <View style={styles.tile}>
          <Blur intensity={100} style={styles.blur} />
          <View style={styles.frost} />
          <View>
            <TemplateIcon size={48} color="#000000" />
          </View>
        </View>
        <Sparkle size={14} color="#FFD700" style={{ top: 30, right: width / 2 - 60 }} />
        <Sparkle size={10} color="#FFA500" style={{ top: 90, left: width / 2 - 50 }} />
        <ThemedText type="title" role="heading" style={styles.title}>
          Coming Soon
        </ThemedText>
        <ThemedText style={styles.message}>
          Templates are on the way! We're crafting beautiful design options that will make your profile shine.
        </ThemedText>
        <Pressable
          label="Got it"
          haptic
          pressedOpacity={0.8}
          onPress={() => router.back()}
          style={styles.button}
        >
          <LinearGradient
            colors={[`${Colors.primary}E6`, `${Colors.primary}CC`]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={StyleSheet.absoluteFill}
          />
          <ThemedText weight="600" color="buttonText" style={styles.label}>
            Got it
          </ThemedText>
        </Pressable>
      </Animated.View>
    </View>
  )
}

type SparkleProps = { size: number; color: string; style: { top: number; left?: number; right?: number } }

/**
 * The path is drawn on a grid of 16 by 16 and scaled to the size. The motion comes last among the
 * styles and supplies the opacity and the scale.
 */
const Sparkle = ({ size, color, style }: SparkleProps) => (
  <Animated.View style={[styles.sparkle, style, motion.sparkle]}>
    <Svg width={size} height={size} viewBox="0 0 16 16" fill={color}>
      <Path d="M8 0L9.5 5.5L15 7L9.5 8.5L8 14L6.5 8.5L1 7L6.5 5.5z" />
    </Svg>
  </Animated.View>
)

/**
 * The content names only its start, so it fades from 0.8 to its own opacity of 1. The sparkles
 * alternate, one second each way, and so never jump back at the end of a round.
 */
const motion = css.create({
  content: {
    animationName: { from: { opacity: 0.8 } },
    animationDuration: 350,
    animationTimingFunction: 'ease-out',
  },
  sparkle: {
    animationName: {
      from: { opacity: 0.4, transform: [{ scale: 1 }] },
      to: { opacity: 1, transform: [{ scale: 1.2 }] },
    },
    animationDuration: 1000,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  },
})

/**
 * The shadow and the gradient of the button append two digits of opacity to the primary colour,
 * which must therefore be a hex colour of six digits: 4D is 77 of 255, about 30%. Hiding the
 * overflow clips the gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden', backgroundColor: '#FFFFFF' },
  column: { alignItems: 'center', marginHorizontal: 24, paddingTop: 32 },
  tile: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    overflow: 'hidden',
    boxShadow: '0 8px 20px rgba(0, 0, 0, 0.15)',
  },
  blur: { borderRadius: 20 },
  frost: {
    ...StyleSheet.absoluteFill,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.6)',
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  sparkle: { position: 'absolute', pointerEvents: 'none' },
  title: { marginTop: 16, fontSize: 28 },
  message: { marginTop: 4, color: 'rgba(0, 0, 0, 0.7)', textAlign: 'center' },
  button: {
    minWidth: 160,
    minHeight: 48,
    marginTop: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    overflow: 'hidden',
    boxShadow: `0 4px 12px ${Colors.primary}4D`,
  },
  label: { fontSize: 17 },
})
