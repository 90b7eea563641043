import { doubleTapMs, type Touches } from './types'

let restUntil = 0

export const touches: Touches = {
  rest() {
    restUntil = Date.now() + doubleTapMs
  },
  areResting: () => Date.now() < restUntil,
  reachOutside: false,
  // The gestures of a phone see to this.
  scrollUnless: () => () => {},
}
