import { useState } from 'react'
import { showAlert } from '@/platform/alert'

type Outcome = { data: unknown; isError: boolean }
type Refetch = () => Promise<Outcome | Outcome[]>

/** For `RefreshControl`: reads everything again, and tells her if something on the screen couldn't be refreshed. */
export function usePullToRefresh(...refetches: Refetch[]) {
  const [refreshing, setRefreshing] = useState(false)
  const onRefresh = async () => {
    setRefreshing(true)
    const outcomes = await Promise.all(refetches.map(refetch => refetch()))
    setRefreshing(false)
    // Parts that have never loaded already show that themselves.
    if (outcomes.flat().some(({ data, isError }) => data && isError)) {
      showAlert('Not refreshed', 'Check your connection and try again.')
    }
  }
  return { refreshing, onRefresh }
}
