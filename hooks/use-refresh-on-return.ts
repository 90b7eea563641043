import type { QueryKey } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { AppState } from 'react-native'
import { queryClient } from './data/query-client'

/**
 * Reads anew what is shown of this key, once it has grown old, whenever she comes back to this screen or to the app.
 * Until then the last answer stays.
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
