/*
 * Lays out labelled figures in one row and tells `OneLine` how wide each text may be, worked out
 * from the window's width.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { OneLine } from './one-line'

/**
 * The value arrives already formatted. The label doubles as the key, so it must be unique within a
 * row.
 */
export type Stat = { label: string; value: string; color?: string; caption?: string }

type Props = {
  stats: Stat[]
  /** How much of the window's width is taken by what surrounds the cards. */
  inset: number
}

/** Figures side by side, in cards of equal width. */
export function StatCards({ stats, inset }: Props) {
  const { width } = useWindowDimensions()
  // Takes off the gaps between the cards, divides the rest, then subtracts one card's padding and
  // its two borders of 1. With a window of 390, an inset of 40, three cards and a `spacing.s` of
  // 8, that is 334 / 3 - 16 - 2, or about 93.
  const room = (width - inset - spacing.s * (stats.length - 1)) / stats.length - 2 * spacing.s - 2
  return (
    <View style={styles.row}>
      {stats.map(({ label, value, color, caption }) => (
        <View key={label} style={styles.card}>
          <OneLine size={fontSize.caption} room={room} letterWidth={0.6} style={styles.label}>
            {label}
          </OneLine>
          <OneLine size={caption ? 20 : 17} room={room} style={[styles.value, color ? { color } : undefined]}>
            {value}
          </OneLine>
          {caption && (
            <OneLine size={11} room={room} letterWidth={0.6} style={styles.label}>
              {caption}
            </OneLine>
          )}
        </View>
      ))}
    </View>
  )
}

/**
 * The gap, the horizontal padding and the border are part of `room` above.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.s },
  card: {
    flex: 1,
    gap: 2,
    paddingHorizontal: spacing.s,
    paddingVertical: spacing.m,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  label: { color: Colors.textSecondary },
  value: { fontWeight: '700' },
})
