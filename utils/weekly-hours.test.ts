/*
 * Checks the editing of working hours: moving a break, judging one day or a whole week, reading
 * stored hours and listing the open periods. Days are written as short texts such as
 * '09:00-17:00', which `period` and `day` turn into the objects that the functions take.
 */
import { expect, test } from 'vitest'
import {
  checkWeek,
  checkWindow,
  DAYS_OF_WEEK,
  type DayHours,
  moveBreak,
  openPeriods,
  toHoursMap,
} from './weekly-hours'

const period = (text: string) => {
  const [start_time = '', end_time = ''] = text.split('-')
  return { start_time, end_time }
}
const day = (hours: string, ...breaks: string[]): DayHours => ({
  ...period(hours),
  breaks: breaks.map(period),
})

// The break is 12:00-13:00 in each row. A start at 13:00 would leave nothing of it, so its end
// moves to 13:15; an end at 12:00 pulls its start back to 11:45.
test.each([
  ['a start within the break', '09:00-17:00', 'start', '12:45', '12:45-13:00'],
  ['a start at its end', '09:00-17:00', 'start', '13:00', '13:00-13:15'],
  ['an end at its start', '09:00-17:00', 'end', '12:00', '11:45-12:00'],
  ['a start less than a quarter before closing', '09:00-17:00', 'start', '17:00', 'Outside business hours'],
  ['an end at midnight, when she closes', '12:00-00:00', 'end', '00:00', '12:00-00:00'],
  ['an end beyond closing', '09:00-17:00', 'end', '17:15', 'Outside business hours'],
  [
    'a start for a break that ends after closing',
    '09:00-12:30',
    'start',
    '12:00',
    'Break outside business hours',
  ],
  ['an end for a break that lies after closing', '09:00-11:00', 'end', '10:00', '09:45-10:00'],
] as const)('a break gets %s', (_, hours, edge, time, expected) => {
  const moved = moveBreak(day(hours, '12:00-13:00'), 0, edge, time)
  // The title tells the two refusals apart: either the new time itself is out of range, or the
  // time fits but a resulting break doesn't.
  const text = moved.problem
    ? moved.problem.title
    : moved.breaks.map(pause => `${pause.start_time}-${pause.end_time}`).join()
  expect(text).toBe(expected)
})

// An end of 00:00 counts as the end of the day, so 16:00-00:00 is valid. Hours of no length, such
// as 09:00-09:00, are not.
test.each([
  ['16:00-00:00', [], undefined],
  ['09:00-09:00', [], 'End time must be after start time.'],
  ['12:30-17:00', ['12:00-13:00'], 'Breaks must stay within business hours (12:30 PM - 5:00 PM).'],
  [
    '12:00-13:00',
    ['12:00-13:00'],
    'Business hours cannot sit inside a break (12:00 PM - 1:00 PM). Adjust hours or breaks.',
  ],
])('hours %s with breaks %s', (hours, breaks, message) => {
  expect(checkWindow(period(hours), breaks.map(period))?.message).toBe(message)
})

/**
 * All seven days are null here. The rows below replace Friday alone, so a message can only begin
 * with that day.
 */
const closed = Object.fromEntries(DAYS_OF_WEEK.map(name => [name, null])) as ReturnType<typeof toHoursMap>

test.each([
  ['a late evening with a break until midnight', day('16:00-00:00', '23:00-00:00'), undefined],
  ['hours that end before they begin', day('17:00-09:00'), 'Friday: End time must be after start time.'],
  [
    'the second break backwards',
    day('09:00-17:00', '10:00-10:15', '13:00-12:00'),
    'Friday: Break end time must be after start time (1:00 PM - 12:00 PM).',
  ],
  [
    'a break outside',
    day('09:00-11:00', '12:00-13:00'),
    'Friday: Break (12:00 PM - 1:00 PM) must be within business hours (9:00 AM - 11:00 AM). Adjust hours or break times.',
  ],
  [
    'a day that is all break',
    day('12:00-13:00', '12:00-13:00'),
    'Friday: Business hours cannot be fully inside a break (12:00 PM - 1:00 PM). Adjust hours or break times.',
  ],
])('a week with %s', (_, hours, message) => {
  expect(checkWeek({ ...closed, Friday: hours })?.message).toBe(message)
})

// Stored rows carry ids and seconds, and neither may be left in the result. The five weekdays that
// the input lacks must come out as closed.
test('she edits her week without seconds', () => {
  const open = {
    id: 1,
    user_id: 'user_1',
    isOpen: true as const,
    start_time: '09:00:00',
    end_time: '17:00:00',
  }
  const lunch = { id: 1, business_hour_id: 1, start_time: '12:00:00', end_time: '13:00:00' }
  expect(toHoursMap({ monday: { ...open, breaks: [lunch] }, tuesday: { isOpen: false } })).toEqual({
    ...closed,
    Monday: day('09:00-17:00', '12:00-13:00'),
  })
})

// Breaks may come in any order, as in the second row. Those that touch opening or closing time
// must not leave an empty period such as 09:00-09:00.
test.each([
  ['09:00-17:00', [], '09:00-17:00'],
  ['09:00-17:00', ['15:00-15:30', '12:00-13:00'], '09:00-12:00 13:00-15:00 15:30-17:00'],
  ['09:00-17:00', ['09:00-10:00', '16:30-17:00'], '10:00-16:30'],
  ['10:00-00:00', ['18:00-19:00'], '10:00-18:00 19:00-00:00'],
])('a day %s with the breaks %j is open %s', (hours, breaks, open) => {
  const periods = openPeriods(day(hours, ...breaks))
  expect(periods.map(({ start_time, end_time }) => `${start_time}-${end_time}`).join(' ')).toBe(open)
})
