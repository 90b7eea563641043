import { useEffect, useRef } from 'react'
import type { TextInput } from 'react-native'
import { keyboard } from '@/platform/keyboard'

/**
 * For the field in which she begins to type. It gets the cursor when its sheet has come up: Android shows no keyboard
 * for a field that had it before. Should she have begun in another field by then, the cursor stays there.
 */
export function useFirstField(isWanted = true) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    if (!isWanted) return
    const fieldBelow = keyboard.fieldInUse()
    const timer = setTimeout(() => {
      const inUse = keyboard.fieldInUse()
      if (inUse === null || inUse === fieldBelow) field.current?.focus()
    }, 250)
    return () => clearTimeout(timer)
  }, [isWanted])
  return field
}
