import { useNavigation } from 'expo-router'
import { openPath } from '@/actions/open-path'

/**
 * Leaves this screen and tells whether she was still there. When she has left it already, as while it was still saving,
 * the next one stays. `fallbackPath` is for a screen that may have nothing beneath it.
 */
export function useLeave(fallbackPath?: string): () => boolean {
  const navigation = useNavigation()
  return () => {
    const isHere = navigation.isFocused()
    if (isHere && fallbackPath && !navigation.canGoBack()) openPath(fallbackPath, { replace: true })
    else if (isHere) navigation.goBack()
    return isHere
  }
}
