import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

/** One line of a card: what it is about at the left, and what holds at the right. */
export const Fact = ({ label, value }: { label: string; value?: string | null }) => (
  <View style={styles.fact}>
    <ThemedText type="hint">{label}</ThemedText>
    <ThemedText selectable type="label" weight="500" style={styles.value}>
      {value || '—'}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.l },
  // In a browser a long word, as an id, otherwise runs out of the card.
  value: { flexShrink: 1, minWidth: 0, textAlign: 'right' },
})
