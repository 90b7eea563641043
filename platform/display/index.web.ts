import type { Display } from './types'

/** A window is as wide as its owner wants it, and its controls are drawn by the app. */
export const display: Display = { prepare: async () => {} }
