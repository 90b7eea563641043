/*
 * Runs the alert queue against a fake `Alert.alert` that dismisses the former alert whenever
 * another comes. The test triggers returns to the app, presses and dismissals by hand, then
 * compares what was shown and answered, and in which order.
 */
import { Alert, type AlertButton, type AlertOptions, AppState, Platform } from 'react-native'
import { expect, test, vi } from 'vitest'
import { touches } from '../touches'

test('a phone shows alerts one after the other, and none gets lost', async () => {
  type Shown = { title: string; buttons: AlertButton[]; options: AlertOptions }
  const shown: Shown[] = []
  vi.spyOn(Alert, 'alert').mockImplementation((title, _, buttons = [], options = {}) => {
    // The system replaces the alert that is showing.
    const former = shown.at(-1)
    shown.push({ title, buttons, options })
    former?.options.onDismiss?.()
  })
  let comeBack = () => {}
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    comeBack = () => listener('active')
    return { remove() {} }
  })
  const rest = vi.spyOn(touches, 'rest').mockReturnValue()
  Platform.OS = 'android'
  const phone = './index.ts'
  // Loaded after the spies, because the module registers its AppState listener while loading.
  const { showAlert } = (await import(phone)) as typeof import('./index')

  const answers: string[] = []
  const answer = (text: string) => ({ text, onPress: () => answers.push(text) })
  showAlert('First', '', [answer('Go on')])
  showAlert('Second', '', [{ ...answer('Cancel'), style: 'cancel' }, answer('Delete')])
  comeBack()
  // The return shows "First" again as turn 2, so the dismissal of turn 1 no longer matches and
  // answers nothing.
  expect(shown.map(({ title }) => title)).toEqual(['First', 'First'])
  expect(answers).toEqual([])

  shown.at(-1)?.buttons[0]?.onPress?.()
  expect(shown.at(-1)).toMatchObject({ title: 'Second', options: { cancelable: true } })
  shown.at(-1)?.options.onDismiss?.()
  expect(answers).toEqual(['Go on', 'Cancel'])
  expect(rest, 'for a second tap on an answer').toHaveBeenCalledTimes(2)
  // Both alerts are answered, so the queue is empty and this return shows nothing.
  comeBack()
  expect(shown).toHaveLength(3)
})
