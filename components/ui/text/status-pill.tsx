import { StyleSheet, View } from 'react-native'
import { fontSize, radius, spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

type Props = { label: string; color: string; fill: string; border?: string }

/** How something stands, in a word or two. */
export const StatusPill = ({ label, color, fill, border = fill }: Props) => (
  <View style={[styles.pill, { borderColor: border, backgroundColor: fill }]}>
    <ThemedText style={[styles.text, { color }]}>{label}</ThemedText>
  </View>
)

const styles = StyleSheet.create({
  pill: { paddingHorizontal: spacing.s, paddingVertical: 2, borderWidth: 1, borderRadius: radius.s },
  text: { fontSize: fontSize.caption, lineHeight: 16, fontWeight: '600' },
})
