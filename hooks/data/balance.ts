import { queryOptions } from '@tanstack/react-query'
import { createPayout, fetchStripeBalance, type PayoutMethod } from '@/services/money/payouts'
import { hasFailed } from '@/utils/failure'
import type { Cents } from '@/utils/money'
import { refreshPayments } from './payments'
import { queryClient } from './query-client'

/** Her Stripe balance and her payouts of the last months. */
export const balanceQuery = (userId: string) =>
  queryOptions({ queryKey: ['balance', userId], queryFn: () => fetchStripeBalance(userId) })

const refreshBalance = (userId: string): Promise<void> => queryClient.invalidateQueries(balanceQuery(userId))

/** Call this after anything that may have moved money. */
export function refreshMoney(userId: string): void {
  void refreshBalance(userId)
  void refreshPayments(userId)
}

/** Sends money from her balance to her bank. Repeating a `requestId` sends nothing and returns the first answer. */
export async function payOut(userId: string, method: PayoutMethod, amount: Cents, requestId: string) {
  try {
    const reply = await createPayout(userId, method, amount, requestId)
    if (reply.success) refreshMoney(userId)
    return reply
  } catch (error) {
    // The money may be on its way although no answer came.
    if (hasFailed(error, 'unanswered')) void refreshBalance(userId)
    throw error
  }
}
