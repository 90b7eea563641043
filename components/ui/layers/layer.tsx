import { useIsFocused } from 'expo-router'
import { Modal, type ModalProps } from 'react-native'
import { useTouchRest } from './use-touch-rest'

/**
 * A transparent window above all screens and the system bars. It hides together with the screen that opened it, for
 * example while she follows a notification, and is back when she returns.
 */
export function Layer({ visible = true, ...modal }: ModalProps) {
  const isShown = useIsFocused() && visible
  useTouchRest(isShown)
  return <Modal transparent statusBarTranslucent navigationBarTranslucent visible={isShown} {...modal} />
}
