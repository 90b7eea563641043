import { Alert, AppState, Platform } from 'react-native'
import { touches } from '../touches'
import { type AlertApi, type AlertButton, type ShownAlert, wayOut } from './types'

const queue: ShownAlert[] = []
let showing = 0

/** Android shows one at a time: the next one would take its place, and what its buttons lead to would never happen. */
function showFirst() {
  const [alert] = queue
  if (!alert) return
  const turn = ++showing
  const answer = (button?: AlertButton) => {
    // It was only shown anew.
    if (turn !== showing) return
    touches.rest()
    queue.shift()
    showFirst()
    button?.onPress?.()
  }
  const { title, message, buttons } = alert
  const way = wayOut(buttons)
  Alert.alert(
    title,
    message,
    buttons.map(button => ({ ...button, onPress: () => answer(button) })),
    { cancelable: way !== undefined, onDismiss: () => answer(way) },
  )
}

export const showAlert: AlertApi['showAlert'] = (title, message, buttons = [{ text: 'OK' }]) => {
  queue.push({ title, message, buttons })
  if (queue.length === 1) showFirst()
}

// Android drops an alert that comes while another app is in front, as when she looks for a code that was texted to her.
AppState.addEventListener('change', state => {
  if (state === 'active' && Platform.OS === 'android') showFirst()
})

export const usePendingAlert: AlertApi['usePendingAlert'] = () => undefined

export const answerAlert: AlertApi['answerAlert'] = () => {}
