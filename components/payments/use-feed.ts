import { useQuery } from '@tanstack/react-query'
import { useEffect, useMemo } from 'react'
import { balanceQuery } from '@/hooks/data/balance'
import { depositsQuery, paymentsQuery, recentPaymentsQuery } from '@/hooks/data/payments'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { mergeFeed } from './feed'

/**
 * Her payments, deposits and payouts in one list. Her latest payments come first, with everything else from that time.
 * Older entries are then added below them, so that nothing moves under her finger.
 */
export function useFeed() {
  const userId = useUserId()
  const balance = useQuery(balanceQuery(userId))
  const deposits = useQuery(depositsQuery(userId))
  const recent = useQuery(recentPaymentsQuery(userId))
  const hasBegun = !balance.isPending && !deposits.isPending && !recent.isPending
  const payments = useQuery({ ...paymentsQuery(userId), enabled: hasBegun })

  const sources = [balance, deposits, payments]
  const isFailing = sources.some(({ isError }) => isError)
  useEffect(() => {
    if (isFailing) showAlert('Error', 'Failed to load payout information')
  }, [isFailing])

  const isWhole = !payments.isPending
  const last = recent.data?.at(-1)
  const since = isWhole || !last ? 0 : Date.parse(last.updated_at)
  const isShown = isWhole || (hasBegun && last !== undefined)
  const payouts = balance.data?.pendingPayouts
  const paid = payments.data ?? recent.data
  // React Compiler would merge and sort them again at each render.
  const items = useMemo(
    () =>
      isShown
        ? mergeFeed(payouts ?? [], deposits.data ?? [], paid ?? []).filter(({ date }) => date >= since)
        : undefined,
    [isShown, payouts, deposits.data, paid, since],
  )
  const failed = sources.filter(({ data, isError }) => isError && !data)
  return {
    items,
    /** True once everything that can be read has loaded. */
    isWhole,
    hasFailed: failed.length > 0,
    retry: () => Promise.all(failed.map(({ refetch }) => refetch())),
  }
}
