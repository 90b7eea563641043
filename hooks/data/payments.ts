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

/** The ten that she was paid last. */
export const recentPaymentsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'recent'], queryFn: () => fetchTransactions(userId, 10) })

/** All that she has ever been paid, newest first. */
export const paymentsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'all'], queryFn: () => fetchTransactions(userId) })

/** The deposits that none of her payments stands for. */
export const depositsQuery = (userId: string) =>
  queryOptions({ queryKey: [...allOf(userId), 'deposits'], queryFn: () => fetchOtherDeposits(userId) })

/** One of them. Until it is read, the lists tell what they know. */
export const transactionQuery = (userId: string, { kind, id }: TransactionKey) =>
  queryOptions({
    queryKey: [...allOf(userId), kind, id],
    queryFn: () => fetchTransaction(userId, { kind, id }),
    placeholderData: () =>
      [recentPaymentsQuery, paymentsQuery, depositsQuery]
        .flatMap(list => queryClient.getQueryData<TransactionRecord[]>(list(userId).queryKey) ?? [])
        .find(one => one.kind === kind && one.id === id),
  })

/** Call it when money has moved. */
export const refreshPayments = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId) })
