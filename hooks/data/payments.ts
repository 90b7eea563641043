import { queryOptions } from '@tanstack/react-query'
import {
  fetchOtherDeposits,
  fetchTransaction,
  fetchTransactions,
  type TransactionKey,
  type TransactionRecord,
} from '@/services/money/transactions'
import { queryClient } from './query-client'

const allOf = (userId: string) => ['payments', userId]

/** Her ten latest payments. */
export const recentPaymentsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'recent'], queryFn: () => fetchTransactions(userId, 10) })

/** All payments that she has ever received, newest first. */
export const paymentsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'all'], queryFn: () => fetchTransactions(userId) })

/** The deposits that don't appear among her payments, mostly because they aren't paid yet. */
export const depositsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'deposits'], queryFn: () => fetchOtherDeposits(userId) })

/** One payment or deposit. Until it has been read, the copy from one of the lists shows. */
export const transactionQuery = (userId: string, { kind, id }: TransactionKey) =>
  queryOptions({
    queryKey: [...allOf(userId), kind, id],
    queryFn: () => fetchTransaction(userId, { kind, id }),
    placeholderData: () =>
      [recentPaymentsQuery, paymentsQuery, depositsQuery]
        .flatMap(list => queryClient.getQueryData<TransactionRecord[]>(list(userId).queryKey) ?? [])
        .find(one => one.kind === kind && one.id === id),
  })

/** Refreshes her payments alone. Once money has moved, call `refreshMoney`, which also refreshes her balance. */
export const refreshPayments = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId) })
