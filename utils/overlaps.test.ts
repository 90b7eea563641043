/*
 * Checks whether two appointments share time, with both put on one scale of minutes so that dates
 * and midnight need no special case.
 */
import { expect, test } from 'vitest'
import { overlaps } from './overlaps'

/**
 * An end before the start means the next day; `date` is the day of the start.
 */
const at = (start_time: string, end_time: string, date = '2026-03-08') => ({ date, start_time, end_time })

// From 23:30 to 00:30 is 1410 to 1470, and 00:00 to 01:00 a day later is 1440 to 1500, so they
// overlap.
test.each([
  ['one ends as the other begins', at('09:00:00', '10:00:00'), at('10:00', '11:00'), false],
  ['they share a minute', at('09:00', '10:01'), at('10:00', '11:00'), true],
  ['one holds the other', at('09:00', '12:00'), at('10:00', '11:00'), true],
  ['the same time on another day', at('09:00', '10:00'), at('09:00', '10:00', '2026-03-09'), false],
  ['one reaches past midnight', at('23:30', '00:30'), at('00:00', '01:00', '2026-03-09'), true],
  [
    'one ends past midnight as the other begins',
    at('23:30', '00:30'),
    at('00:30', '01:00', '2026-03-09'),
    false,
  ],
  ['the evening before one past midnight is free', at('22:00', '23:30'), at('23:30', '00:30'), false],
  ['one past midnight leaves the morning before free', at('23:30', '00:30'), at('00:00', '01:00'), false],
  ['one without length counts as an hour', at('09:00', '09:00'), at('09:59', '11:00'), true],
  ['they touch in the hour that the clocks skip', at('01:30', '02:30'), at('02:30', '03:30'), false],
])('%s', (_, one, other, expected) => {
  expect(overlaps(one, other)).toBe(expected)
  // Swapped, the minutes count from the other date, which must not change the answer.
  expect(overlaps(other, one)).toBe(expected)
})
