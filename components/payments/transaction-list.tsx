/*
 * Shows a short view of recent payments, or a button for the setup step that still blocks them.
 * `missing` steers both exports: the list is replaced by that step, and a tap on the title runs
 * the step's `onPress` instead of opening all payments. Without it, `Payments` chooses between
 * rows, an empty state, an error and a spinner.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import type { TransactionRecord } from '@/services/money/transactions'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { TransactionItem } from './transaction-item'

/** What she has to do before clients can pay her. */
export type MissingStep = {
  label: 'Set Up Payments' | 'Verify Identity'
  reason: string
  onPress(): void
}

type Props = {
  /**
   * Undefined means that nothing has loaded; an empty array means that it loaded and there are no
   * payments. `Payments` relies on this difference.
   */
  transactions: TransactionRecord[] | undefined
  error: unknown
  onRetry(): unknown
  missing: MissingStep | undefined
}

/** Her latest payments, or the next step if clients can't pay her yet. */
export const TransactionList = ({ missing, ...payments }: Props) =>
  missing ? <NextStep {...missing} /> : <Payments {...payments} />

const title = 'Recent Transactions'

/** The title of the list. It opens all payments. */
export const TransactionsHeader = ({ missing }: Pick<Props, 'missing'>) => (
  <Pressable
    label={title}
    haptic
    onPress={missing ? missing.onPress : () => router.push('/main/payment/transactions')}
    style={styles.header}
  >
    <ThemedText role="heading" type="defaultSemiBold">
      {title}
    </ThemedText>
    <Feather name="chevron-right" size={20} color={Colors.iconLight} />
  </Pressable>
)

const NextStep = ({ label, reason, onPress }: MissingStep) => (
  <View style={styles.step}>
    <Button
      kind="dark"
      icon="credit-card"
      endIcon="arrow-right"
      label={label}
      onPress={onPress}
      style={styles.pill}
    />
    <ThemedText type="hint" style={styles.reason}>
      {reason}
    </ThemedText>
  </View>
)

/**
 * Data is tested before `error`, so rows that have already loaded stay on screen when a later load
 * fails.
 */
function Payments({ transactions, error, onRetry }: Omit<Props, 'missing'>) {
  if (transactions?.length) {
    // A plain `map` mounts a row for each record at once, which suits a short list. The details
    // screen gets only the id.
    return transactions.map(one => (
      <TransactionItem
        key={one.id}
        transaction={one}
        onPress={() =>
          router.push({
            pathname: '/main/(tabs)/payments/transaction-details',
            params: { paymentId: one.id },
          })
        }
      />
    ))
  }
  // Rows have returned above, so an array that gets here is empty. If this test came after the one
  // for `error`, a failed refresh would replace the empty state.
  if (transactions) {
    return (
      <EmptyState icon="credit-card" title="No payments yet" text="What clients pay you shows up here." />
    )
  }
  if (error) return <LoadFailed title="Failed to load transactions" error={error} onRetry={onRetry} />
  return (
    <View style={styles.loading}>
      <Loading />
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
  },
  step: { alignItems: 'center', gap: spacing.m, padding: spacing.xl },
  pill: { alignSelf: 'stretch', borderRadius: 25 },
  reason: { textAlign: 'center' },
  loading: { height: 300 },
})
