/*
 * Shows the total the client pays, with the processing fee added, and small lines that explain how
 * it is made up.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { ChargeKind } from '@/services/appointments/charges'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { ThemedText } from '../../ui/text/themed-text'
import type { Terms } from './terms'

type Props = { kind: ChargeKind; terms: Terms; fee: Cents; processingFee: Cents }

/** What the client will pay. */
export function FeeCard({ kind, terms: { amount, feeType }, fee, processingFee }: Props) {
  // The policy's amount is a percentage only for this fee type, so 20 becomes " (20%)". For
  // another type nothing is added, as the total already says it.
  const share = feeType === 'percentage' ? ` (${amount}%)` : ''
  // A fee of 2500 with 100 for processing shows a total of 2600 cents and names the 100. At 0 for
  // processing, a no-show or late cancellation says that she covers it, while a deposit says
  // nothing about it.
  return (
    <View style={styles.card}>
      <ThemedText type="small">{`${kind === 'deposit' ? 'Amount' : 'Fee'}${share}`}</ThemedText>
      <ThemedText style={styles.total}>{formatMoney(cents(fee + processingFee))}</ThemedText>
      {kind === 'deposit' && (
        <ThemedText type="small">{`Client deposit charge: ${formatMoney(fee)}.`}</ThemedText>
      )}
      {processingFee > 0 && (
        <ThemedText type="small">
          {`Includes client processing fee: ${formatMoney(processingFee)}.`}
        </ThemedText>
      )}
      {processingFee === 0 && kind !== 'deposit' && (
        <ThemedText type="small">
          {`You are covering processing; client pays ${formatMoney(fee)}.`}
        </ThemedText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.backgroundTertiary },
  total: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
})
