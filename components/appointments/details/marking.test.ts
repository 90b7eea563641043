/*
 * Checks the edges of the periods in which an appointment can be marked as a no-show or late
 * cancellation, passing in the current time so that no clock is involved.
 */
import { expect, test } from 'vitest'
import { refuseLateCancellation, refuseNoShow } from './marking'

// A day isn't always 24 hours: in the United States, the clocks go forward in the night after this appointment.
const start = new Date(2024, 2, 9, 10, 0)

// Both edges belong to the period: the start itself and the same clock time a day later are
// accepted, one second more is not.
test.each([
  [new Date(2024, 2, 9, 9, 59), 'Too Early'],
  [start, undefined],
  [new Date(2024, 2, 10, 10, 0), undefined],
  [new Date(2024, 2, 10, 10, 0, 1), 'Action Unavailable'],
])('a no-show at %s', (now, title) => expect(refuseNoShow(start, now)?.title).toBe(title))

// With 36 hours the period opens at 22:00 on 7 March, so 9:00 that day is too early.
test.each([
  [24, new Date(2024, 2, 8, 9, 0), 'within 1 day before'],
  [24, new Date(2024, 2, 8, 10, 0), undefined],
  [48, new Date(2024, 2, 7, 9, 0), 'within 2 days before'],
  [36, new Date(2024, 2, 7, 9, 0), 'within 1.5 days before'],
  [12, new Date(2024, 2, 8, 10, 0), 'within 0.5 days before'],
  [24, new Date(2024, 2, 10, 10, 0), undefined],
  [24, new Date(2024, 2, 10, 10, 1), 'no longer be marked as a late cancellation'],
])('a cancellation counts as late from %i hours before, at %s', (hours, now, text) => {
  const refusal = refuseLateCancellation(start, hours, now)
  if (text) expect(refusal?.text).toContain(text)
  else expect(refusal).toBeUndefined()
})
