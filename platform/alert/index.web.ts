import { useSyncExternalStore } from 'react'
import { createStore } from '@/utils/store'
import { touches } from '../touches'
import type { AlertApi, ShownAlert } from './types'

const queue = createStore<ShownAlert[]>([])

export const showAlert: AlertApi['showAlert'] = (title, message, buttons = [{ text: 'OK' }]) =>
  queue.set([...queue.get(), { title, message, buttons }])

export const usePendingAlert: AlertApi['usePendingAlert'] = () =>
  useSyncExternalStore(queue.subscribe, queue.get)[0]

export const answerAlert: AlertApi['answerAlert'] = button => {
  // The next alert may appear at once, and a double tap must not answer it.
  touches.rest()
  queue.set(queue.get().slice(1))
  button?.onPress?.()
}
