import { type DimensionValue, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'

type Props = {
  count?: number
  /** How many lines of text a row has. The first one is its title. */
  bars?: 1 | 2 | 3 | 4
  /** The rows begin with a round picture. */
  hasPicture?: boolean
  /** What stands at the right end of a row. */
  end?: 'amount' | 'circle'
  /** Each row is a card of its own. */
  isCard?: boolean
  /** How many rows of other groups fade in before these. */
  after?: number
}

/** Placeholders in the shape of the rows that load. They fade in one after the other. */
export const LoadingRows = ({
  count = 6,
  bars = 2,
  hasPicture = false,
  end,
  isCard = false,
  after = 0,
}: Props) => (
  <Animated.View role="progressbar" aria-label="Loading" style={[motion.breathe, isCard && styles.cards]}>
    {Array.from({ length: count }, (_, row) => (
      <Animated.View
        key={row}
        style={[
          styles.row,
          isCard && styles.card,
          motion.fadeIn,
          { animationDelay: `${(after + row) * 50}ms` },
        ]}
      >
        {hasPicture && <View style={[styles.grey, styles.picture]} />}
        <View style={styles.lines}>
          {widthsOf(row)
            .slice(0, bars)
            .map((width, line) => (
              <View key={line} style={[styles.grey, styles.line, line === 0 && styles.title, { width }]} />
            ))}
        </View>
        {end && <View style={[styles.grey, end === 'amount' ? styles.amount : styles.circle]} />}
      </Animated.View>
    ))}
  </Animated.View>
)

/** Titles differ in length as names do. A short line follows, and then whole sentences. */
const widthsOf = (row: number): (DimensionValue | undefined)[] => [[140, 100, 120][row % 3], 80, '95%', '70%']

const motion = css.create({
  fadeIn: {
    animationName: { from: { opacity: 0 } },
    animationDuration: 300,
    animationFillMode: 'backwards',
  },
  breathe: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0.5 } },
    animationDuration: 800,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
    animationTimingFunction: 'ease-in-out',
  },
})

const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
  },
  cards: { gap: spacing.m },
  card: { padding: spacing.l, borderWidth: 1, borderColor: Colors.borderLight, borderRadius: radius.l },
  grey: { borderRadius: radius.s, backgroundColor: Colors.backgroundInput },
  picture: { width: 40, height: 40, borderRadius: 20 },
  lines: { flex: 1, gap: spacing.s },
  line: { height: 12 },
  title: { height: 15 },
  amount: { width: 60, height: 15 },
  circle: { width: 20, height: 20, borderRadius: 10 },
})
