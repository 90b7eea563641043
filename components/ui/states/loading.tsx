/*
 * Draws two balls that circle each other for as long as it is mounted. React holds no state or
 * timer for this: the endless turn is a CSS animation on the row around the balls, which carries
 * both along.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ThemedText } from '../text/themed-text'

type Props = { text?: string; color?: string }

/** A spinner that fills its parent, perhaps with a text below it. */
export function Loading({ text, color: backgroundColor = Colors.primary }: Props) {
  return (
    <View role="progressbar" aria-label={text ?? 'Loading'} style={styles.place}>
      <Animated.View style={[styles.balls, swing.style]}>
        <View style={[styles.ball, { backgroundColor }]} />
        <View style={[styles.ball, styles.lightBall, { backgroundColor }]} />
      </Animated.View>
      {text && <ThemedText type="hint">{text}</ThemedText>}
    </View>
  )
}

/**
 * Each ball is 0.42 of this, about 20 points, which leaves a gap of about 8 between the two.
 */
const size = 48

const styles = StyleSheet.create({
  place: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center', gap: spacing.m },
  balls: {
    width: size,
    height: size,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  ball: { width: size * 0.42, height: size * 0.42, borderRadius: size },
  lightBall: { opacity: 0.45 },
})

/**
 * The last keyframe looks the same as the first, so the loop restarts without a jump. One turn
 * takes 1.8 seconds.
 */
const swing = css.create({
  style: {
    animationName: {
      '0%': { transform: [{ rotate: '0deg' }] },
      '50%': { transform: [{ rotate: '180deg' }] },
      '100%': { transform: [{ rotate: '360deg' }] },
    },
    animationDuration: '1.8s',
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  },
})
