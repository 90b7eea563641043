import { useEffect, useEffectEvent } from 'react'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'

/** In place of a form whose entry isn't there: says so and leads back. */
export function MissingEntry({ message }: { message: string }) {
  const leave = useLeave()
  const giveUp = useEffectEvent(() => showAlert('Error', message, [{ text: 'OK', onPress: leave }]))
  useEffect(() => giveUp(), [])
  return null
}
