import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing } from '@/constants/layout'
import { Pressable, type PressableProps } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  label: string
  amount: string
  /** Set smaller, because it belongs to the line above. */
  isPart?: boolean
  isTotal?: boolean
  color?: string
  /** Takes the line off the bill. */
  remove?: Pick<PressableProps, 'label' | 'onPress'>
}

/** One line of a bill. An amount that leaves too little room for its label, as in large text, stands below it. */
export const AmountRow = ({ label, amount, isPart = false, isTotal = false, color, remove }: Props) => (
  <View style={[styles.row, isTotal && styles.totalRow]}>
    <View style={styles.left}>
      <ThemedText type="body" style={[styles.label, isPart && styles.part, isTotal && styles.total]}>
        {label}
      </ThemedText>
      {remove && (
        <Pressable {...remove} hitSlop={14}>
          <Feather name="x" size={16} color={Colors.error} />
        </Pressable>
      )}
    </View>
    <ThemedText
      type="body"
      style={[styles.amount, isPart && styles.part, isTotal && styles.total, color ? { color } : null]}
    >
      {amount}
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.m },
  totalRow: { paddingTop: spacing.m, borderTopWidth: 1, borderColor: Colors.borderLight },
  left: { flex: 1, minWidth: '40%', flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  label: { flexShrink: 1 },
  amount: { marginLeft: 'auto' },
  part: { fontSize: fontSize.small, fontStyle: 'italic', color: Colors.textSecondary },
  total: { fontSize: 18, lineHeight: 24, fontWeight: '700' },
})
