import { StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'

/** A spinner that fills its parent. */
export function Loading() {
  return (
    <View role="progressbar" aria-label="Loading" style={styles.place}>
      <Animated.View style={[styles.balls, swing.style]}>
        <View style={styles.ball} />
        <View style={[styles.ball, styles.lightBall]} />
      </Animated.View>
    </View>
  )
}

const size = 48

const styles = StyleSheet.create({
  place: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center' },
  balls: {
    width: size,
    height: size,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  ball: { width: size * 0.42, height: size * 0.42, borderRadius: size, backgroundColor: Colors.primary },
  lightBall: { opacity: 0.45 },
})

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
