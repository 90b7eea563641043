import { InteractionManager } from 'react-native'
import type { Display } from './types'

/** Nothing to set but a deadline: a window has whatever shape she gives it, and the app draws all controls itself. */
export const display: Display = {
  async prepare() {
    // Long lists wait for an idle moment to draw more rows, and a busy browser reports none. A deadline ends the
    // wait.
    InteractionManager.setDeadline(16)
  },
}
