import { Alert, AppState, Platform } from 'react-native'
import { touches } from '../touches'
import { type AlertApi, type AlertButton, type ShownAlert, wayOut } from './types'

const queue: ShownAlert[] = []
let showing = 0

/** Android has room for one alert at a time: a second would replace the first, whose buttons would never be pressed. */
function showFirst() {
  const [alert] = queue
  if (!alert) return
  const turn = ++showing
  const answer = (button?: AlertButton) => {
    // The alert was only dismissed because it was shown again.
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

// Android drops an alert that comes while another app is in front, for example while she looks up a code in her
// texts.
AppState.addEventListener('change', state => {
  if (state === 'active' && Platform.OS === 'android') showFirst()
})

export const usePendingAlert: AlertApi['usePendingAlert'] = () => undefined

export const answerAlert: AlertApi['answerAlert'] = () => {}
