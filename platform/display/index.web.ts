import { InteractionManager } from 'react-native'
import type { Display } from './types'

/** A window is as wide as its owner wants it, and its controls are drawn by the app. */
export const display: Display = {
  async prepare() {
    // Long lists wait for a spare moment to draw more, and a busy browser reports none. With a deadline they don't wait.
    InteractionManager.setDeadline(16)
  },
}
