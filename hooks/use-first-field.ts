import { useEffect, useRef } from 'react'
import type { TextInput } from 'react-native'

/**
 * For the field in which she begins to type. It gets the cursor when its sheet has come up: Android shows no keyboard
 * for a field that had it before.
 */
export function useFirstField(isWanted = true) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    if (!isWanted) return
    const timer = setTimeout(() => field.current?.focus(), 250)
    return () => clearTimeout(timer)
  }, [isWanted])
  return field
}
