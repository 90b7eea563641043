import type { QueryKey } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { AppState } from 'react-native'
import { queryClient } from './data/query-client'

/**
 * Refreshes what is on screen under this key when she comes back to the screen or to the app, unless it is still
 * recent. The last answer shows until the new one arrives.
 */
export function useRefreshOnReturn(queryKey: QueryKey): void {
  const isFocused = useIsFocused()
  const refresh = useEffectEvent(() => {
    void queryClient.refetchQueries({ queryKey, type: 'active', stale: true }, { cancelRefetch: false })
  })
  useEffect(() => {
    if (!isFocused) return
    refresh()
    const listener = AppState.addEventListener('change', state => state === 'active' && refresh())
    return () => listener.remove()
  }, [isFocused])
}
