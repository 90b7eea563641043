import { useEffect, useEffectEvent } from 'react'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'

/** Shown instead of a form when its entry no longer exists. */
export function MissingEntry({ message }: { message: string }) {
  const leave = useLeave()
  const giveUp = useEffectEvent(() => showAlert('Error', message, [{ text: 'OK', onPress: leave }]))
  useEffect(() => giveUp(), [])
  return null
}
