/*
 * Draws a label on a rounded fill with a border, all in the caller's colours.
 */
import { StyleSheet, View } from 'react-native'
import { radius, spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

/**
 * Without `border`, the border takes the colour of the fill, so pills with and without a visible
 * one are equally large.
 */
type Props = { label: string; color: string; fill: string; border?: string }

/** A status in a word or two. */
export const StatusPill = ({ label, color, fill, border = fill }: Props) => (
  <View style={[styles.pill, { borderColor: border, backgroundColor: fill }]}>
    <ThemedText type="caption" weight="600" style={{ color }}>
      {label}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  pill: { paddingHorizontal: spacing.s, paddingVertical: 2, borderWidth: 1, borderRadius: radius.s },
})
