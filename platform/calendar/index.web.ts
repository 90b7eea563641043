/*
 * Reports that a browser has no event sheet, and rejects if one is requested anyway.
 */
import type { Calendar } from './types'

export const calendar: Calendar = {
  hasEventSheet: false,
  openEventSheet: async () => {
    throw new Error('A browser has no calendar of its own.')
  },
}
