/*
 * Draws a short label on a rounded fill, with both colours chosen by the caller.
 */
import { StyleSheet, View } from 'react-native'
import { fontSize, radius, spacing } from '@/constants/layout'
import { ThemedText } from '../ui/themed-text'

type Props = { label: string; color: string; fill: string }

export const StatusPill = ({ label, color, fill }: Props) => (
  <View style={[styles.pill, { backgroundColor: fill }]}>
    <ThemedText style={[styles.text, { color }]}>{label}</ThemedText>
  </View>
)

/**
 * The line of 16 and 3 points above and below make it 22 high.
 */
const styles = StyleSheet.create({
  pill: { paddingHorizontal: spacing.s, paddingVertical: 3, borderRadius: radius.s },
  text: { fontSize: fontSize.caption, lineHeight: 16, fontWeight: '600' },
})
