import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'
import { analyticsKey } from '@/hooks/data/analytics'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'

/** Reloads her figures when she comes back, and again when a save that was still running has finished. */
export function useFreshFigures(): void {
  const userId = useUserId()
  const isFocused = useIsFocused()
  useRefreshOnReturn(analyticsKey(userId))
  useEffect(() => {
    if (!isFocused) return
    return queryClient.getMutationCache().subscribe(event => {
      // A failed save counts too: perhaps only the answer was lost.
      if (event.type !== 'updated' || !['success', 'error'].includes(event.action.type)) return
      void queryClient.refetchQueries({ queryKey: analyticsKey(userId), type: 'active' })
    })
  }, [isFocused, userId])
}
