/*
 * Checks the arithmetic behind the grid with times written as text, which small helpers turn into
 * appointment records or spans of minutes. The cases cover visits cut at midnight, columns for
 * overlaps, the start and length that a tap proposes, days on which the clocks change, and
 * blocked-out time cut to opening hours.
 */
import { expect, test } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { formatDateForDB, formatTimeForDB } from '@/utils/dates'
import {
  computeOverlapLayout,
  freeLength,
  getVacationBlockForDay,
  momentOf,
  proposeStart,
  visitsOn,
} from './hours'

/** "A 9:00-10:00" */
function booked(text: string, date = '2026-03-08') {
  const [id = '', time = ''] = text.split(' ')
  const [start_time = '', end_time = ''] = time.split('-')
  // The cast lets a record with just these four fields stand for a full appointment.
  return { id, date, start_time, end_time } as AppointmentRecord
}

/**
 * Hours may go past 24, which a visit until after midnight needs: "24:30" gives 1470.
 */
const minutes = (time: string) => Number(time.split(':')[0]) * 60 + Number(time.split(':')[1])

const span = (text: string) => {
  const [start = '', end = ''] = text.split('-')
  return { start: minutes(start), end: minutes(end) }
}

test('an appointment past midnight shows on both days', () => {
  // An end earlier than the start means that the visit runs into the next day.
  const late = booked('late 23:30-00:30')
  const seen = ['2026-03-07', '2026-03-08', '2026-03-09'].map(day =>
    visitsOn(day, [late]).map(({ start, end }) => [start, end]),
  )
  expect(seen).toEqual([[], [[minutes('23:30'), minutes('24:00')]], [[0, 30]]])
})

// In the chain, Q overlaps P and takes column 1. R starts as P ends and reuses column 0. At 10:15
// both are busy, so S opens column 2. P counts three columns too, although it never meets S.
test.each([
  [
    'the longer of two that start together comes first, and the next group has columns of its own',
    ['A 9:00-10:00', 'B 9:00-11:00', 'C 10:00-10:30', 'D 11:00-12:00', 'E 11:30-12:30'],
    { A: '1 of 2', B: '0 of 2', C: '1 of 2', D: '0 of 2', E: '1 of 2' },
  ],
  [
    'a chain of overlaps shares the width',
    ['P 9:00-10:00', 'Q 9:30-10:30', 'R 10:00-11:00', 'S 10:15-10:45'],
    { P: '0 of 3', Q: '1 of 3', R: '0 of 3', S: '2 of 3' },
  ],
  ['one after the other', ['A 9:00-10:00', 'B 10:00-11:00'], { A: '0 of 1', B: '0 of 1' }],
  ['none', [], {}],
])('columns: %s', (_, appointments, expected) => {
  const layout = computeOverlapLayout(
    visitsOn(
      '2026-03-08',
      appointments.map(text => booked(text)),
    ),
  )
  const places = [...layout].map(([{ appointment }, { column, totalColumns }]) => [
    appointment.id,
    `${column} of ${totalColumns}`,
  ])
  expect(Object.fromEntries(places)).toEqual(expected)
})

// Visits needn't be sorted: a tap at 10:00 first moves to 10:45 and from there to 12:00. With only
// five minutes until the next visit, the length is still 15, so the proposal overlaps that visit.
test.each([
  ['a free time', '14:30', [], '14:30', 60],
  ['a visit under way', '10:00', ['10:00-10:45'], '10:45', 60],
  ['one right after the other, in any order', '10:00', ['10:45-12:00', '9:30-10:45'], '12:00', 60],
  ['a gap before the next', '10:00', ['10:00-10:45', '11:15-12:00'], '10:45', 30],
  ['hardly a gap before the next', '10:00', ['10:00-10:45', '10:50-12:00'], '10:45', 15],
  ['the next an hour later', '10:00', ['11:00-12:00'], '10:00', 60],
  ['one until after midnight', '23:30', ['23:00-24:30'], '24:30', 60],
])('a tap on %s', (_, tapped, visits, proposed, length) => {
  const taken = visits.map(span)
  const start = proposeStart(minutes(tapped), taken)
  expect([start, freeLength(start, taken)]).toEqual([minutes(proposed), length])
})

// In Los Angeles, the clocks change at two o'clock on the first two of these days.
test.each(['2026-03-08', '2026-11-01', '2026-06-10'])('half past two on %s is 14:30', day => {
  // Minute 870 is a reading of the clock, not time elapsed since midnight, which would end at
  // 15:30 in March and 13:30 in November.
  const moment = momentOf(day, minutes('14:30'))
  expect([formatDateForDB(moment), formatTimeForDB(moment)]).toEqual([day, '14:30:00'])
})

test('half an hour after midnight is on the next day', () => {
  const moment = momentOf('2026-10-31', minutes('24:30'))
  expect([formatDateForDB(moment), formatTimeForDB(moment)]).toEqual(['2026-11-01', '00:30:00'])
})

const open = '9:00-17:00'

// A block from 18:00 to 20:00 doesn't meet opening hours that end at 17:00, so it is shown whole.
// One that ends at 00:00 on Thursday leaves nothing for that day.
test.each([
  ['Tuesday', '2026-06-09T12:00', '2026-06-11T12:00', open, '12:00-17:00'],
  ['Wednesday', '2026-06-09T12:00', '2026-06-11T12:00', open, '9:00-17:00'],
  ['Thursday', '2026-06-09T12:00', '2026-06-11T12:00', open, '9:00-12:00'],
  ['Friday', '2026-06-09T12:00', '2026-06-11T12:00', open, null],
  ['Wednesday', '2026-06-10T18:00', '2026-06-10T20:00', open, '18:00-20:00'],
  ['Wednesday', '2026-06-10T18:00', '2026-06-11T09:00', '0:00-24:00', '18:00-24:00'],
  ['Thursday', '2026-06-10T18:00', '2026-06-11T00:00', '0:00-24:00', null],
])('%s shows a block from %s to %s, open %s: %s', (weekday, from, to, hours, shown) => {
  const day = `2026-06-${['09', '10', '11', '12'][['Tuesday', 'Wednesday', 'Thursday', 'Friday'].indexOf(weekday)]}`
  // Times without a zone are read as local time, so the rows hold in whichever zone the tests run.
  const block = { start_time: new Date(from).toISOString(), end_time: new Date(to).toISOString() }
  expect(getVacationBlockForDay(block, day, span(hours))).toEqual(shown && span(shown))
})
