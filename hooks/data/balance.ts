import { queryOptions } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { findOpenPayout, forgetPayments, rememberPayment } from '@/services/money/open-payments'
import {
  createPayout,
  fetchStripeBalance,
  type PayoutMethod,
  type PayoutReply,
} from '@/services/money/payouts'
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

/**
 * Sends money from her balance to her bank. If she asks for the same again after a lost answer, this repeats the
 * request, and the server moves the money only once.
 */
export async function payOut(userId: string, method: PayoutMethod, amount: Cents): Promise<PayoutReply> {
  const former = await findOpenPayout(userId, method, amount)
  const id = former ?? randomUUID()
  if (!former) await rememberPayment(userId, { kind: method, id, amount })
  try {
    const reply = await createPayout(userId, method, amount, id)
    await forgetPayments(userId, { id })
    // The first request was refused, perhaps long ago.
    if (former && !reply.success) return payOut(userId, method, amount)
    if (reply.success) refreshMoney(userId)
    return reply
  } catch (error) {
    // The money may be on its way although no answer came.
    if (hasFailed(error, 'unanswered')) void refreshBalance(userId)
    throw error
  }
}
