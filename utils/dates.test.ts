/*
 * Runs the date and time helpers through tables of cases, many at the edges: midnight, the next
 * day, missing fields, empty text. Instants are built from local parts, so they share the time
 * zone in which the helpers read them. Where the result depends on the present moment, a fixed one
 * is passed.
 */
import { describe, expect, test } from 'vitest'
import {
  calculateEndTime,
  createDateFromParts,
  formatDateForDB,
  formatDisplayDate,
  formatDisplayHour,
  formatDisplayTime,
  formatDurationMinutes,
  formatMoment,
  formatTimeForDB,
  getDurationMinutes,
  isAppointmentCurrent,
} from './dates'

test.each([
  ['14:30:45', '14:30:00'],
  ['9:5', '09:05:00'],
  ['9', '09:00:00'],
  [new Date(2024, 4, 31, 14, 30, 45), '14:30:45'],
])('formatTimeForDB(%s)', (time, text) => expect(formatTimeForDB(time)).toBe(text))

test("a day and a time are in the phone's time zone, and 25:00 is one o'clock on the next day", () => {
  const date = createDateFromParts('2024-05-31', '25:00')
  expect(date).toEqual(new Date(2024, 5, 1, 1))
  expect(formatDateForDB(date)).toBe('2024-06-01')
})

// For 23:30 plus 60, minute 90 of hour 23 rolls over to 00:30, and the day it lands on is dropped.
test.each([
  ['23:30', 60, '00:30:00'],
  ['9', 30, '09:30:00'],
  ['10:00:00', 0, '10:00:00'],
  ['01:30', 90, '03:00:00'],
])('calculateEndTime(%s, %i)', (start, minutes, end) => expect(calculateEndTime(start, minutes)).toBe(end))

// 23:00 to 01:00 gives 60 - 1380 = -1320, and a day's 1440 minutes on top make 120.
test.each([
  ['09:00', '10:30:00', 90],
  ['23:00', '01:00', 120],
  ['10:00', '10:00', 60],
])('from %s to %s', (start, end, minutes) => expect(getDurationMinutes(start, end)).toBe(minutes))

// Clocks in Los Angeles skip from 2:00 to 3:00 on this Sunday. The end is minute 90 + 120 = 210 of
// the day's clock, so it stays 03:30 there; two elapsed hours would reach 04:30.
test.each([
  ['at its first minute', '2026-03-08', '01:30', '03:30', '2026-03-08 01:30', true],
  ['at its last minute', '2026-03-08', '01:30', '03:30', '2026-03-08 03:30', true],
  ['a minute later', '2026-03-08', '01:30', '03:30', '2026-03-08 03:31', false],
  ['a day later', '2026-03-08', '01:30', '03:30', '2026-03-09 02:00', false],
  ['after midnight', '2026-03-08', '23:30', '00:30', '2026-03-09 00:10', true],
  ['a day before its end', '2026-03-08', '23:30', '00:30', '2026-03-08 00:10', false],
])('isAppointmentCurrent %s', (_, date, start, end, now, isCurrent) => {
  const [day = '', time = ''] = now.split(' ')
  expect(isAppointmentCurrent(date, start, end, createDateFromParts(day, time))).toBe(isCurrent)
})

describe('what she reads', () => {
  // One minute before midnight, so that counting elapsed hours instead of calendar days would
  // fail: 12:05 AM yesterday is almost 48 hours ago.
  const today = new Date(2024, 4, 31, 23, 59)
  test.each([
    [formatDisplayDate('2024-05-31', today), 'Today, May 31, 2024'],
    [formatDisplayDate('2024-06-01', today), 'Saturday, June 1, 2024'],
    [formatDisplayDate(''), ''],
    [formatDisplayTime('09:30:00'), '9:30 AM'],
    [formatDisplayTime('00:00'), '12:00 AM'],
    [formatDisplayTime(''), ''],
    [formatDisplayHour('12:00'), '12 PM'],
    [formatMoment(new Date(2024, 4, 31, 15, 5).toISOString(), today), 'Today, 3:05 PM'],
    [formatMoment(new Date(2024, 4, 30, 0, 5).toISOString(), today), 'Yesterday, 12:05 AM'],
    [formatMoment(new Date(2023, 2, 5, 15, 5).toISOString(), today), 'Mar 5, 3:05 PM'],
  ])('%s', (shown, expected) => expect(shown).toBe(expected))
})

test.each([
  [0, '0m'],
  [45, '45m'],
  [60, '1h'],
  [150, '2h 30m'],
])('%i minutes read "%s"', (minutes, text) => expect(formatDurationMinutes(minutes)).toBe(text))
