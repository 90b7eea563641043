import { useNavigation } from 'expo-router'
import { useEffect, useRef } from 'react'

/** Tells whether she is still at this step after something has taken a while. */
export function useStillHere(): () => boolean {
  const { isFocused } = useNavigation()
  const isShown = useRef(false)
  useEffect(() => {
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])
  return () => isShown.current && isFocused()
}
