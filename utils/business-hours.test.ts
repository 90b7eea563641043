/*
 * Checks the opening hours of a week and what appointments leave of a break. The tables call
 * `isDayOpen`, `isWithinBusinessHours` and `cutBreaks` with plain times of day, so midnight gets
 * cases of its own: as an end, 00:00 means the end of the day, not its start.
 */
import { expect, test } from 'vitest'
import { type BusinessHoursByWeekday, cutBreaks, isDayOpen, isWithinBusinessHours } from './business-hours'

const lunch = { id: 1, business_hour_id: 1, start_time: '12:00:00', end_time: '13:00:00' }
/**
 * Without `as const`, `isOpen` would widen to `boolean`.
 */
const open = { isOpen: true as const, id: 1, user_id: 'user_1', breaks: [lunch] }
/**
 * Friday closes at midnight and has no break; the days left out have no entry at all.
 */
const week: BusinessHoursByWeekday = {
  monday: { ...open, start_time: '09:00:00', end_time: '17:00:00' },
  tuesday: { isOpen: false },
  friday: { ...open, start_time: '18:00:00', end_time: '00:00:00', breaks: [] },
}

test.each([
  ['an open day, in any letter case', isDayOpen(week, 'Monday'), true],
  ['a closed day', isDayOpen(week, 'tuesday'), false],
  ['any day when no hours are set', isDayOpen({}, 'tuesday'), true],
  ['the opening minute', isWithinBusinessHours(week, '09:00', 'Monday'), true],
  ['the last minute', isWithinBusinessHours(week, new Date(2026, 2, 9, 16, 59, 30), 'Monday'), true],
  ['the closing minute', isWithinBusinessHours(week, '17:00', 'Monday'), false],
  ['a closed day sets no limit', isWithinBusinessHours(week, '03:00', 'Tuesday'), true],
  ['before a closing time of midnight', isWithinBusinessHours(week, '23:59', 'Friday'), true],
])('%s', (_, answer, expected) => expect(answer).toBe(expected))

/**
 * The default date is a Monday, the same day that `cutBreaks` is asked about below.
 */
const on = (start_time: string, end_time: string, date = '2026-03-09') => ({ date, start_time, end_time })

test.each([
  ['nothing in its way', [on('11:00', '12:00'), on('13:00', '14:00')], ['12:00-13:00']],
  ['its end taken', [on('12:30', '13:30')], ['12:00-12:30']],
  ['four minutes left at its start', [on('12:04', '12:50')], ['12:50-13:00']],
  ['five minutes left on either side', [on('12:05', '12:55')], ['12:00-12:05', '12:55-13:00']],
  ['two appointments', [on('12:40', '13:00'), on('12:00', '12:20')], ['12:20-12:40']],
  ['all of it taken', [on('11:00', '14:00')], []],
  ['the appointment on another day', [on('12:00', '13:00', '2026-03-02')], ['12:00-13:00']],
])('a break with %s', (_, appointments, expected) => {
  const parts = cutBreaks([lunch], '2026-03-09', appointments)
  // Drops the seconds: '12:00:00' becomes '12:00'.
  expect(parts.map(part => `${part.start_time.slice(0, 5)}-${part.end_time.slice(0, 5)}`)).toEqual(expected)
})

test('an appointment from the evening before shortens a break after midnight, but not one until midnight', () => {
  const breaks = [
    { start_time: '00:00', end_time: '01:00' },
    { start_time: '23:00', end_time: '00:00' },
  ]
  // The appointment reaches 30 minutes into this day, which leaves 00:30 to 01:00 of the first
  // break. By the clock, 23:30 also lies within the second one, but that is a day later, so it
  // stays whole.
  expect(cutBreaks(breaks, '2026-03-09', [on('23:30', '00:30', '2026-03-08')])).toEqual([
    { start_time: '00:30:00', end_time: '01:00:00' },
    { start_time: '23:00:00', end_time: '00:00:00' },
  ])
})
