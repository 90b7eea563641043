/*
 * Shows the state of an appointment's deposit as one coloured line with an icon and, if known, the
 * amount. A single lookup picks wording, colour and icon together, so they can't contradict each
 * other. The same row is drawn with or without a deposit, but only an existing one can be pressed.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { Deposit } from '@/services/appointments/deposits'
import { formatMoney } from '@/utils/money'
import type { FeatherName } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  deposit: Deposit | null
  /** Opens the deposit's payment. */
  onPress(): unknown
}

/** Whether there is a deposit, and whether it has been paid. */
export function DepositRow({ deposit, onPress }: Props) {
  const [label, color, icon] = lookOf(deposit)
  // The loose comparison catches a missing deposit and a missing amount alike, while an amount of
  // 0 is still formatted and shown.
  const amount = deposit?.amount == null ? undefined : formatMoney(deposit.amount)
  const row = (
    <View style={styles.row}>
      <Feather name={icon} size={16} color={color} />
      <ThemedText type="label" weight="500" style={[styles.label, { color }]}>
        {label}
      </ThemedText>
      {amount && <ThemedText type="hint">{amount}</ThemedText>}
    </View>
  )
  // The spoken label joins state and amount, as in "Deposit paid, $20.00", and leaves out the
  // comma when there is no amount.
  return (
    <TitledCard>
      {deposit ? (
        <Pressable label={[label, amount].filter(Boolean).join(', ')} hitSlop={12} onPress={onPress}>
          {row}
        </Pressable>
      ) : (
        row
      )}
    </TitledCard>
  )
}

/**
 * The order matters: `paid` wins over whatever `status` says, and a status that isn't named here
 * falls through to "Deposit requested".
 */
function lookOf(deposit: Deposit | null): [label: string, color: string, icon: FeatherName] {
  if (!deposit) return ['No deposit requested', Colors.textSecondary, 'minus-circle']
  if (deposit.paid) return ['Deposit paid', Colors.success, 'check-circle']
  if (deposit.status === 'pending') return ['Deposit pending', Colors.warningDark, 'clock']
  if (deposit.status === 'failed') return ['Deposit failed', Colors.error, 'alert-triangle']
  return ['Deposit requested', Colors.warningDark, 'shield']
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  label: { flex: 1 },
})
