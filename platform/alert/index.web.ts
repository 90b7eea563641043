import { useSyncExternalStore } from 'react'
import { createStore } from '@/utils/store'
import { touches } from '../touches'
import type { AlertApi, ShownAlert } from './types'

const queue = createStore<ShownAlert[]>([])

/** An alert that may hold a picture. Only for the browser's side of `platform/`. */
export const askInAlert = (alert: ShownAlert): void => queue.set([...queue.get(), alert])

export const showAlert: AlertApi['showAlert'] = (title, message, buttons = [{ text: 'OK' }]) =>
  askInAlert({ title, message, buttons })

export const usePendingAlert: AlertApi['usePendingAlert'] = () =>
  useSyncExternalStore(queue.subscribe, queue.get)[0]

export const answerAlert: AlertApi['answerAlert'] = button => {
  // The next alert may appear at once, and a double tap must not answer it.
  touches.rest()
  queue.set(queue.get().slice(1))
  button?.onPress?.()
}
