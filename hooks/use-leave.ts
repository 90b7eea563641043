import { useNavigation } from 'expo-router'
import { openPath } from '@/actions/open-path'

/**
 * Returns a function that leaves this screen. If she has already left it, for instance while it was saving, the
 * function does nothing and returns false. A screen that may have nothing beneath it needs a `fallbackPath`.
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
