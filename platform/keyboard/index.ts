import { TextInput } from 'react-native'
import type { Keyboard } from './types'

export const keyboard: Keyboard = {
  fieldInUse: () => TextInput.State.currentlyFocusedInput() ?? null,
  sparesInnerLists: false,
  dismissMode: 'on-drag',
}
