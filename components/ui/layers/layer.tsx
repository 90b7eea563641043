import { useIsFocused } from 'expo-router'
import { Modal, type ModalProps } from 'react-native'
import { useTouchRest } from './use-touch-rest'

/**
 * A clear window above all screens, also where the system draws its bars. It goes out of sight with the screen that
 * opened it, as when she follows a notification meanwhile, and is there again when she comes back.
 */
export function Layer({ visible = true, ...modal }: ModalProps) {
  const isShown = useIsFocused() && visible
  useTouchRest(isShown)
  return <Modal transparent statusBarTranslucent navigationBarTranslucent visible={isShown} {...modal} />
}
