/*
 * Brings together her balance, her recent payments and the readiness of her account on one
 * scrolling page. Readiness steers much of it: the missing step named in the list and its header,
 * the actions she can press and where the settings button leads. Its two flags, isEnabled and
 * isVerified, can also be undefined while unknown, so they are compared with true or false
 * outright. Each source can fail and be retried on its own.
 */
import { useIsFetching, useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { column, spacing, tabBarHeight } from '@/constants/layout'
import { balanceQuery } from '@/hooks/data/balance'
import { recentPaymentsQuery } from '@/hooks/data/payments'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { showAlert } from '@/platform/alert'
import { RefreshControl } from '../ui/lists/refresh-control'
import { playMediumImpact } from '../ui/motion/haptics'
import { LoadFailed } from '../ui/states/load-failed'
import { getFigures, getPayoutEligibleBalance } from './balance'
import { type BalanceAction, BalanceCard } from './balance-card'
import { PaymentSetupWidget } from './payment-setup-widget'
import { type MissingStep, TransactionList, TransactionsHeader } from './transaction-list'
import { useReadiness } from './use-readiness'

const setupPath = '/main/dashboard/setup/setup-payments'
const quickPayPath = '/main/payment/quick-pay'
const settingsPath = '/main/payment/settings'

/** From this height of the window, the balance stays in sight while the payments scroll. Large text needs more. */
const roomyHeight = 700

/** The payments tab: her balance and her latest payments. */
export function PaymentsPage() {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const { height, fontScale } = useWindowDimensions()
  const balance = useQuery(balanceQuery(userId))
  /** Money has moved since the balance was read, as after a transfer, and it is being read again. */
  const isOutdated =
    useIsFetching({ ...balanceQuery(userId), predicate: ({ state }) => state.isInvalidated }) > 0
  const payments = useQuery(recentPaymentsQuery(userId))
  const readiness = useReadiness()
  // Both reads are refreshed when she comes back, since a transfer or a quick payment made on
  // another screen changes what belongs here.
  useRefreshOnReturn(balanceQuery(userId).queryKey)
  useRefreshOnReturn(recentPaymentsQuery(userId).queryKey)
  const pull = usePullToRefresh(balance.refetch, payments.refetch, readiness.refetch)

  const { isEnabled, isVerified } = readiness
  // One unknown flag is enough. With isEnabled true and isVerified undefined, there is no missing
  // step to show, yet isReady is false, so the actions stay disabled without asking her for
  // anything.
  const isUnknown = isEnabled === undefined || isVerified === undefined
  const missing = missingStep(isEnabled, isVerified)
  const isReady = isEnabled === true && isVerified === true
  const transfer = () => {
    playMediumImpact()
    // Stops her only if a balance has been read and nothing in it can be paid out. While there is
    // no balance yet, she gets through to the transfer screen.
    if (balance.data && getPayoutEligibleBalance(balance.data) <= 0) {
      showAlert('No Balance', "You don't have any transferable balance to send right now.")
    } else {
      router.push('/main/(tabs)/payments/transfer-funds')
    }
  }
  // A restriction disables QUICK PAY but not TRANSFER, which depends on isReady alone.
  const actions: BalanceAction[] = [
    { name: 'TRANSFER', icon: 'send', onPress: transfer, disabled: !isReady },
    {
      name: 'QUICK PAY',
      icon: 'zap',
      onPress: () => openPath(quickPayPath),
      disabled: !isReady || readiness.isRestricted,
    },
  ]
  // Only a definite false leads to setup; an unknown isEnabled keeps the settings path. The button
  // itself works only once isVerified is true.
  const settings = isEnabled === false ? setupPath : settingsPath
  // An error matters here only while a flag is unknown. If both are known, a failed later read
  // leaves the page as it is.
  const isUnchecked = isUnknown && Boolean(readiness.error)
  // A window 844 high keeps the head in place at font scale 1, but not at 1.3, where 910 is
  // needed. The two notices make the head taller, so either of them lets it scroll away. The
  // sticky index is 0, so the head has to remain the first child of the ScrollView.
  const staysInSight = height >= roomyHeight * fontScale && !isUnchecked && !readiness.isRestricted

  return (
    <ScrollView
      refreshControl={<RefreshControl {...pull} />}
      showsVerticalScrollIndicator={false}
      stickyHeaderIndices={staysInSight ? [0] : []}
      contentContainerStyle={{ paddingBottom: bottom + tabBarHeight + spacing.l }}
    >
      <View style={styles.head}>
        <BalanceCard
          figures={isOutdated || !balance.data ? undefined : getFigures(balance.data)}
          hasFailed={balance.isError && !isOutdated}
          onRetry={balance.refetch}
          actions={actions}
          onSettingsPress={() => openPath(settings)}
          settingsDisabled={isVerified !== true}
        />
        <View style={styles.title}>
          {isUnchecked && (
            <LoadFailed
              title="Your account could not be checked"
              error={readiness.error}
              onRetry={readiness.refetch}
            />
          )}
          {readiness.isRestricted && (
            <View style={styles.notice}>
              <PaymentSetupWidget
                path={setupPath}
                reason="Stripe needs something from you before clients can pay by card again."
              />
            </View>
          )}
          <TransactionsHeader missing={missing} />
        </View>
      </View>
      <View style={column}>
        <TransactionList
          transactions={payments.data}
          error={payments.error}
          onRetry={payments.refetch}
          missing={missing}
        />
      </View>
    </ScrollView>
  )
}

/** The next step before clients can pay her. Undefined if there is none, or while we don't know. */
function missingStep(isEnabled?: boolean, isVerified?: boolean): MissingStep | undefined {
  // Returns a handler and opens nothing yet, which is why it is called while the steps below are
  // built.
  const open = (params?: { startAt: string }) => () => openPath(setupPath, { params })
  // Setup comes before identity: if both flags are false, she is asked to set up payments first.
  if (isEnabled === false) {
    return {
      label: 'Set Up Payments',
      reason: 'Complete your payment setup to start accepting payments from clients.',
      onPress: open(),
    }
  }
  // Compared with false, since an undefined isVerified would otherwise ask her to verify before
  // the answer is known.
  if (isEnabled && isVerified === false) {
    return {
      label: 'Verify Identity',
      reason: 'Verify your identity to unlock payments and payouts.',
      onPress: open({ startAt: 'identity' }),
    }
  }
}

const styles = StyleSheet.create({
  head: { backgroundColor: Colors.background },
  title: { ...column, paddingTop: spacing.s },
  notice: { paddingHorizontal: spacing.l, paddingVertical: spacing.s },
})
