import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

/** One line of a card: what it is about at the left, and what holds at the right. */
export const Fact = ({ label, value }: { label: string; value?: string | null }) => (
  <View style={styles.fact}>
    <ThemedText style={styles.label}>{label}</ThemedText>
    <ThemedText selectable style={styles.value}>
      {value || '—'}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.l },
  label: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  // In a browser a long word, as an id, otherwise runs out of the card.
  value: {
    flexShrink: 1,
    minWidth: 0,
    fontSize: fontSize.label,
    lineHeight: 20,
    fontWeight: '500',
    textAlign: 'right',
  },
})
