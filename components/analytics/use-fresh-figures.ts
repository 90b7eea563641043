import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'
import { analyticsKey } from '@/hooks/data/analytics'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'

/** Reads her figures anew when she comes back, and once more when a save that she didn't wait for has ended. */
export function useFreshFigures(): void {
  const userId = useUserId()
  const isFocused = useIsFocused()
  useRefreshOnReturn(analyticsKey(userId))
  useEffect(() => {
    if (!isFocused) return
    return queryClient.getMutationCache().subscribe(event => {
      // A failed save may have lost no more than its answer.
      if (event.type !== 'updated' || !['success', 'error'].includes(event.action.type)) return
      void queryClient.refetchQueries({ queryKey: analyticsKey(userId), type: 'active' })
    })
  }, [isFocused, userId])
}
