import { useState } from 'react'
import { showAlert } from '@/platform/alert'

type Outcome = { data: unknown; isError: boolean }
type Refetch = () => Promise<Outcome | Outcome[]>

/** For `RefreshControl`: reads all of these anew, and says so when something shown stays as it was. */
export function usePullToRefresh(...refetches: Refetch[]) {
  const [refreshing, setRefreshing] = useState(false)
  const onRefresh = async () => {
    setRefreshing(true)
    const outcomes = await Promise.all(refetches.map(refetch => refetch()))
    setRefreshing(false)
    // What has never been there says so by itself.
    if (outcomes.flat().some(({ data, isError }) => data && isError)) {
      showAlert('Not refreshed', 'Check your connection and try again.')
    }
  }
  return { refreshing, onRefresh }
}
