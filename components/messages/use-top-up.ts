/*
 * Takes an amount in dollars through checks, a card payment and the message that ends it.
 * `confirm` tests the range and starts the mutation, whose result is a status and not just success
 * or failure. A payment that was cancelled or declined therefore arrives in `onSuccess`, and
 * `onError` gets only what was thrown.
 */
import { useMutation } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { tellOfPaid } from '@/hooks/data/open-payments'
import { refreshTextBalance } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { fetchBalanceReloadSheetParams } from '@/services/messages/texts'
import { takeCardPayment } from '@/services/money/card-payments'
import { describeFailure, hasFailed } from '@/utils/failure'
import { fromDollars } from '@/utils/money'

const words = {
  merchantName: 'SMS Balance Reload',
  payerName: 'SMS Balance Reload',
  returnUrl: 'orvi://payment-return',
  allowsDelayedPayment: false,
  paymentMethodOrder: ['cashapp', 'card'],
}

/**
 * 500 itself is still accepted, 501 is not.
 */
const mostDollars = 500

/** Buys texts, ten for a dollar. The server adds them as soon as they are paid for. */
export function useTopUp() {
  const userId = useUserId()
  const navigation = useNavigation()
  const leave = useLeave()
  const { mutate, isPending } = useMutation({
    async mutationFn(dollars: number) {
      // Runs before a new payment is begun. If it reports one as charged, the sheet closes without
      // charging again, and 'cancelled' keeps `onSuccess` silent.
      if (await tellOfPaid(userId, 'charged')) {
        leave()
        return { status: 'cancelled' as const }
      }
      // Turns true once the server has answered with the parameters. An error before that keeps
      // its own message, a later one gets the general sentence below.
      let isStarted = false
      const start = async () => {
        const params = await fetchBalanceReloadSheetParams(userId, fromDollars(dollars))
        isStarted = true
        return params
      }
      try {
        return await takeCardPayment({
          userId,
          kind: 'texts',
          amount: fromDollars(dollars),
          start,
          // A function, so that focus is read at the moment of asking and not when the payment
          // began.
          isOver: () => !navigation.isFocused(),
          words,
        })
      } catch (error) {
        // Tested first, so these two keep their own description whether or not the payment had
        // started.
        if (hasFailed(error, 'unanswered') || hasFailed(error, 'offline'))
          throw new Error(describeFailure(error))
        throw isStarted ? new Error('Failed to initialize payment. Please try again.') : error
      }
    },
    onSuccess(ending, dollars) {
      if (ending.status === 'cancelled') return
      if (ending.status === 'failed') {
        showAlert('Payment Failed', ending.message || 'Payment was not completed. Please try again.')
        return
      }
      // Not awaited, so the message and the closing of the sheet don't wait for the new balance.
      void refreshTextBalance(userId)
      showAlert('Success', `Payment successful! ${dollars * 10} texts have been added to your balance.`)
      leave()
    },
    onError: ({ message }) => showAlert('Error', message || 'Failed to process payment. Please try again.'),
  })

  return {
    isPending,
    confirm(dollars: number) {
      if (dollars < 1) showAlert('Invalid Amount', 'Please enter a minimum amount of $1')
      else if (dollars > mostDollars) showAlert('Amount Too Large', `Maximum amount is $${mostDollars}`)
      else mutate(dollars)
    },
  }
}
