/*
 * Asks the browser at each call, so there is nothing to follow.
 */
import type { Connection } from './types'

export const connection: Connection = {
  follow() {},
  // Where `navigator` is missing, this counts as connected.
  isOff: () => globalThis.navigator?.onLine === false,
}
