import { useNavigation } from 'expo-router'

/**
 * Leaves this screen and tells whether she was still there. When she has left it already, as while it was still saving,
 * the next one stays.
 */
export function useLeave(): () => boolean {
  const navigation = useNavigation()
  return () => {
    const isHere = navigation.isFocused()
    if (isHere) navigation.goBack()
    return isHere
  }
}
