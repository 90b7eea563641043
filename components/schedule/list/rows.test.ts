/*
 * Checks how rows.ts cuts blocked time into days, orders a day's entries, words a countdown and
 * picks the next visit. The helpers build records with just the fields those functions read and
 * cast them to the full types. Blocked times are written in local time and turned into ISO
 * strings, which rowsOf turns back into local days, so the expected texts don't depend on the time
 * zone of the machine.
 */
import { expect, test } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { VacationBlock } from '@/services/appointments/hours'
import type { BusinessHoursByWeekday } from '@/utils/business-hours'
import { findNext, formatCountdown, rowsOf } from './rows'

/**
 * Only Monday and Wednesday get hours below, so the cases that reach Tuesday or Thursday exercise
 * the fallback of nine to five.
 */
const open = { isOpen: true as const, id: 1, user_id: 'ana', breaks: [] }
const week: BusinessHoursByWeekday = {
  monday: { ...open, start_time: '10:00:00', end_time: '18:00:00' },
  wednesday: { ...open, start_time: '10:00:00', end_time: '00:00:00' },
}

// 3 June 2030 is a Monday.
const booked = (date: string, start_time: string) =>
  ({ id: `${date} ${start_time}`, date, start_time, end_time: '23:00:00' }) as AppointmentRecord

/**
 * A date and time without a zone is parsed as local time, and toISOString then writes the same
 * instant in UTC.
 */
const blocked = (from: string, to: string) =>
  ({ id: 7, start_time: new Date(from).toISOString(), end_time: new Date(to).toISOString() }) as VacationBlock

// A trailing "+" in the expected text stands for isMultiDay.
test.each([
  ['within a day', '2030-06-03T09:15', '2030-06-03T11:00', ['Mon 9:15 AM-11:00 AM']],
  [
    'over several days, within her hours or, without any, from nine to five',
    '2030-06-03T11:00',
    '2030-06-05T17:00',
    ['Mon 11:00 AM-6:00 PM +', 'Tue 9:00 AM-5:00 PM +', 'Wed 10:00 AM-5:00 PM +'],
  ],
  [
    'past a closing time of midnight',
    '2030-06-05T13:00',
    '2030-06-06T12:00',
    ['Wed 1:00 PM-12:00 AM +', 'Thu 9:00 AM-12:00 PM +'],
  ],
  [
    'until midnight, which leaves the next day free',
    '2030-06-03T12:00',
    '2030-06-04T00:00',
    ['Mon 12:00 PM-12:00 AM'],
  ],
  [
    'through a night, outside her hours',
    '2030-06-03T20:00',
    '2030-06-04T07:00',
    ['Mon 8:00 PM-12:00 AM +', 'Tue 12:00 AM-7:00 AM +'],
  ],
])('time blocked %s', (_, from, to, expected) => {
  // The range begins before and ends after each blocked time, so a part that spilled onto a
  // neighbouring day would show up in the result.
  const rows = rowsOf({ from: '2030-06-02', to: '2030-06-07' }, [], [blocked(from, to)], week)
  // Noon keeps the date within the intended local day.
  const weekday = (day: string) => new Date(`${day}T12:00`).toDateString().slice(0, 3)
  expect(
    rows.flatMap(row =>
      row.kind === 'block'
        ? `${weekday(row.day)} ${row.displayStartTime}-${row.displayEndTime}${row.isMultiDay ? ' +' : ''}`
        : [],
    ),
  ).toEqual(expected)
})

test('a day lists everything by start time, appointments first, or says that it is free', () => {
  const appointments = [booked('2030-06-03', '09:00:00'), booked('2030-06-03', '12:00:00')]
  const blocks = [blocked('2030-06-03T09:00', '2030-06-03T09:30')]
  const rows = rowsOf({ from: '2030-06-03', to: '2030-06-04' }, appointments, blocks, week)
  // The first appointment and the block both start at 9:00, and the appointment has to stay ahead.
  // The second day has nothing, yet still gets its heading.
  expect(rows.map(({ kind }) => kind)).toEqual(['day', 'appointment', 'block', 'appointment', 'day', 'free'])
})

// The pairs sit on either side of each rounding step: 89 minutes is 1.48 hours and rounds down,
// while 90 is exactly 1.5 and rounds up. Days take over at 1410 minutes, which is 23.5 hours.
test.each([
  [0, '0 mins'],
  [1, '1 min'],
  [59, '59 mins'],
  [60, '1 hour'],
  [89, '1 hour'],
  [90, '2 hours'],
  [1409, '23 hours'],
  [1410, '1 day'],
  [2159, '1 day'],
  [2160, '2 days'],
  [3600, '3 days'],
])('%i minutes are "%s"', (minutes, text) => expect(formatCountdown(minutes)).toBe(text))

test('the next appointment starts after now, on whatever day', () => {
  const appointments = [
    booked('2030-06-02', '18:00'),
    booked('2030-06-03', '09:00'),
    booked('2030-06-04', '09:00'),
  ]
  // Months count from 0 in this constructor, so 5 is June. The visit at 9:00 on the 3rd starts
  // exactly now and is passed over, which leaves the one 1440 minutes later.
  expect(findNext(appointments, new Date(2030, 5, 3, 9, 0))).toEqual({
    id: '2030-06-04 09:00',
    countdown: '1 day',
  })
  expect(findNext(appointments, new Date(2030, 5, 4, 9, 0))).toBeUndefined()
})
