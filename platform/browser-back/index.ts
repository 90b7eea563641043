import type { BrowserBack } from './types'

/** The navigation of a phone holds its own Back button. */
export const browserBack: BrowserBack = { hold: () => () => {}, addStep: () => () => {} }
