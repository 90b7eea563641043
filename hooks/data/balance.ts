import { queryOptions } from '@tanstack/react-query'
import { fetchStripeBalance } from '@/services/money/payouts'
import { queryClient } from './query-client'

/** What her Stripe account holds, with her payouts of the last months. */
export const balanceQuery = (userId: string) =>
  queryOptions({ queryKey: ['balance', userId], queryFn: () => fetchStripeBalance(userId) })

export const refreshBalance = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(balanceQuery(userId))
