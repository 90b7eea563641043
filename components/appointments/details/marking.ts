/*
 * Decides whether an appointment may be marked as a no-show or late cancellation at a given
 * moment, returning the title and text of an alert if not, and undefined if so. Both share the
 * same end, one calendar day after the start, and differ in when they begin.
 */
import { addDays } from 'date-fns/addDays'

/** Why an appointment can't be marked right now. */
type Refusal = { title: string; text: string }

/**
 * `addDays` keeps the clock time, so the limit stays at 10:00 for a 10:00 appointment even when
 * the clocks change.
 */
const tooLate = (start: Date, now: Date, as: string): Refusal | undefined =>
  now > addDays(start, 1)
    ? {
        title: 'Action Unavailable',
        text: `More than 24 hours have passed since this appointment, so it can no longer be marked as a ${as}.`,
      }
    : undefined

export function refuseNoShow(start: Date, now = new Date()): Refusal | undefined {
  if (now < start) {
    return {
      title: 'Too Early',
      text: 'You can only mark a client as a no-show after the appointment start time has passed.',
    }
  }
  return tooLate(start, now, 'no-show')
}

/** A cancellation counts as late from `periodHours` before the start. */
export function refuseLateCancellation(
  start: Date,
  periodHours: number,
  now = new Date(),
): Refusal | undefined {
  const opening = new Date(start)
  // Hours below zero roll back into earlier days: 10 - 24 = -14 is 10:00 the day before.
  opening.setHours(start.getHours() - periodHours)
  if (now < opening) {
    // Whole days get no decimal: 48 gives "2", 36 gives "1.5".
    const days = periodHours % 24 ? (periodHours / 24).toFixed(1) : String(periodHours / 24)
    return {
      title: 'Too Early',
      text:
        `You can only mark a late cancellation within ${days} day${days === '1' ? '' : 's'} before the appointment ` +
        `starts. Check back on ${opening.toLocaleString()}.`,
    }
  }
  return tooLate(start, now, 'late cancellation')
}
