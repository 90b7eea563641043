/*
 * Decides what the transfer sheet shows: a wait for a transfer already under way, the form, or the
 * loading or failure of the balance. The form appears only once there is a balance, because
 * `usePayout` takes its first amount from it. Both components learn of a running transfer through
 * the mutation key they share, so it is noticed even after the sheet that began it has closed.
 */
import { type UseQueryResult, useIsMutating, useQuery } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'
import { openPath } from '@/actions/open-path'
import { balanceQuery } from '@/hooks/data/balance'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import type { StripeBalance } from '@/services/money/payouts'
import { Overlay } from '../ui/layers/overlay'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { IncompleteStripeSetup } from './incomplete-stripe-setup'
import { PayoutForm } from './payout-form'
import { describeBalanceFailure, payoutKey, usePayout } from './use-payout'

const title = 'Transfer Funds'
const setupPath = '/main/dashboard/setup/setup-payments'

/** Sends money from her balance to her bank. */
export function TransferFundsScreen() {
  const leave = useLeave()
  const userId = useUserId()
  // Counts the running mutations under the key that `usePayout` registers, whichever sheet started
  // them.
  const isSending = useIsMutating({ mutationKey: payoutKey(userId) }) > 0
  // If she closed the sheet during a transfer and opens it again, all she can do here is wait for that transfer.
  const [isWaiting] = useState(isSending)
  // Calls the latest `leave` without making it a dependency, so the effect below runs only when
  // one of its two flags changes.
  const close = useEffectEvent(leave)
  // Closes the sheet once the earlier transfer has ended, whether it succeeded or failed. A
  // transfer begun in this sheet leaves `isWaiting` false, so its result can still be shown in the
  // form.
  useEffect(() => {
    if (isWaiting && !isSending) close()
  }, [isWaiting, isSending])
  // Reads the balance each time the sheet opens, since money is about to be sent.
  const query = useQuery({ ...balanceQuery(userId), staleTime: 0 })
  if (isWaiting) {
    return (
      <SheetScreen title={title} leave={{ label: 'Close', onPress: leave }}>
        <Loading />
        <ThemedText style={styles.waiting}>Your transfer is being sent.</ThemedText>
      </SheetScreen>
    )
  }
  // Data comes before the error, so a failed refresh keeps the form open. `usePayout` reads that
  // error from `query` and describes it there.
  if (query.data) return <Payout balance={query.data} query={query} />
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', onPress: leave }}>
      {query.error ? (
        <LoadFailed title={describeBalanceFailure(query.error)} onRetry={query.refetch} />
      ) : (
        <Loading />
      )}
    </SheetScreen>
  )
}

function Payout({ balance, query }: { balance: StripeBalance; query: UseQueryResult<StripeBalance> }) {
  const payout = usePayout(balance, query)
  const { form, isSending, isUnanswered, hidePrompt } = payout
  // After an unanswered attempt the fields rest, so method and amount stay as they were sent, but
  // confirming remains possible to repeat that same transfer. Cancel is blocked only while
  // sending.
  return (
    <SheetScreen title={title} leave={{ label: 'Cancel', disabled: isSending, onPress: form.cancel }}>
      <PayoutForm
        method={form.values.method}
        amount={form.values.amount}
        onChange={payout.change}
        transferable={payout.transferable}
        limit={payout.limit}
        message={payout.message}
        isResting={isSending || isUnanswered}
        canConfirm={payout.canConfirm}
        isSending={isSending}
        onConfirm={payout.confirm}
      />
      <Overlay visible={payout.isPromptShown} onClose={hidePrompt}>
        <IncompleteStripeSetup onBack={hidePrompt} onComplete={() => openPath(setupPath)} />
      </Overlay>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({ waiting: { flex: 1, textAlign: 'center' } })
