import { StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'

/** Placeholders for the rows of a list that loads for the first time. */
export function LoadingRows({ count = 6 }: { count?: number }) {
  return (
    <Animated.View role="progressbar" aria-label="Loading" style={breathing.rows}>
      {Array.from({ length: count }, (_, row) => (
        <View key={row} style={styles.row}>
          <View style={styles.circle} />
          <View style={styles.lines}>
            <View style={[styles.line, styles.title]} />
            <View style={[styles.line, styles.subtitle]} />
          </View>
        </View>
      ))}
    </Animated.View>
  )
}

const breathing = css.create({
  rows: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0.5 } },
    animationDuration: 800,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
    animationTimingFunction: 'ease-in-out',
  },
})

const styles = StyleSheet.create({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  circle: { width: 40, height: 40, borderRadius: 20, backgroundColor: Colors.backgroundTertiary },
  lines: { flex: 1, gap: spacing.s },
  line: { height: 12, borderRadius: radius.s, backgroundColor: Colors.backgroundTertiary },
  title: { width: '60%' },
  subtitle: { width: '35%' },
})
