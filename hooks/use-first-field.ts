import { useEffect, useRef } from 'react'
import type { TextInput } from 'react-native'
import { keyboard } from '@/platform/keyboard'

/**
 * Gives the first field of a sheet the cursor once the sheet has opened. Any earlier, and Android would show no
 * keyboard. If she is already typing in another field, the cursor stays there.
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
