import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ThemedText } from './themed-text'

/** A line of a card, with a label on the left and its value on the right. */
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
  // Otherwise a long word, such as an id, runs out of the card in a browser.
  value: { flexShrink: 1, minWidth: 0, textAlign: 'right' },
})
