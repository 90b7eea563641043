import type { Touches } from './types'

const restMs = 300

let restUntil = 0

export const touches: Touches = {
  rest() {
    restUntil = Date.now() + restMs
  },
  areResting: () => Date.now() < restUntil,
}
