import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  label: string
  amount: string
  /** Set smaller, because it belongs to the line above. */
  isPart?: boolean
  isTotal?: boolean
  color?: string
}

/** One line of a bill. */
export const AmountRow = ({ label, amount, isPart = false, isTotal = false, color }: Props) => (
  <View style={[styles.row, isTotal && styles.totalRow]}>
    <ThemedText type="body" style={[styles.label, isPart && styles.part, isTotal && styles.total]}>
      {label}
    </ThemedText>
    <ThemedText
      type="body"
      style={[isPart && styles.part, isTotal && styles.total, color ? { color } : null]}
    >
      {amount}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.m },
  totalRow: { paddingTop: spacing.m, borderTopWidth: 1, borderColor: Colors.borderLight },
  label: { flex: 1 },
  part: { fontSize: fontSize.small, fontStyle: 'italic', color: Colors.textSecondary },
  total: { fontSize: 18, lineHeight: 24, fontWeight: '700' },
})
