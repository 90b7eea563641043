import { useSyncExternalStore } from 'react'
import type { AlertApi, ShownAlert } from './types'

let queue: ShownAlert[] = []
const watchers = new Set<() => void>()

function change(next: ShownAlert[]) {
  queue = next
  for (const notify of watchers) notify()
}

const watch = (notify: () => void) => {
  watchers.add(notify)
  return () => watchers.delete(notify)
}

export const showAlert: AlertApi['showAlert'] = (title, message, buttons = [{ text: 'OK' }]) =>
  change([...queue, { title, message, buttons }])

export const usePendingAlert: AlertApi['usePendingAlert'] = () => useSyncExternalStore(watch, () => queue[0])

export const answerAlert: AlertApi['answerAlert'] = button => {
  change(queue.slice(1))
  button?.onPress?.()
}
