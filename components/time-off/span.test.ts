/*
 * Checks the rules behind the time-off form with plain strings, so no screen has to be rendered.
 * The two spans below are the input throughout: the tables feed them to the functions for a
 * pressed day and a changed start, and the last two tests turn spans into instants and a stored
 * block back into a span.
 */
import { expect, test } from 'vitest'
import { defaultSpan, instantsOf, pressDay, spanOf, startAt, type TimeOffSpan } from './span'

/**
 * The last day of May, so that a step to the next day has to cross into June.
 */
const oneDay = defaultSpan('2024-05-31')
const threeDays = { ...oneDay, endDay: '2024-06-02' }

// Both days are compared, as one press may move the start, the end or both.
test.each<[string, TimeOffSpan, string, string, string]>([
  ['pressing a later day extends a single day', oneDay, '2024-06-02', '2024-05-31', '2024-06-02'],
  ['pressing an earlier day moves it', oneDay, '2024-05-30', '2024-05-30', '2024-05-30'],
  ['after several days, a press starts again', threeDays, '2024-06-10', '2024-06-10', '2024-06-10'],
])('%s', (_, span, day, startDay, endDay) => expect(pressDay(span, day)).toEqual({ startDay, endDay }))

// Only changed fields may come back, since `toEqual` fails on an extra one. At 17:00 the end is no
// longer later, so it becomes 18:00.
test.each<[string, TimeOffSpan, string, Partial<TimeOffSpan>]>([
  ['before the end changes nothing else', oneDay, '16:45', { startTime: '16:45' }],
  ['at the end moves the end to an hour later', oneDay, '17:00', { startTime: '17:00', endTime: '18:00' }],
  [
    'at 23:00 moves the end to midnight, on the next day',
    oneDay,
    '23:00',
    { startTime: '23:00', endTime: '00:00', endDay: '2024-06-01' },
  ],
  ['of several days leaves the end alone', threeDays, '18:00', { startTime: '18:00' }],
])('a start %s', (_, span, time, expected) => expect(startAt(span, time)).toEqual(expected))

test("a block is stored with the phone's UTC offset, and only if it ends after it begins", () => {
  const instants = instantsOf(oneDay)
  // The pattern takes any offset, so the test passes in whatever time zone it runs.
  expect(instants?.start_time).toMatch(/^2024-05-31T09:00:00(Z|[+-]\d\d:\d\d)$/)
  // Months count from 0 here, so 4 is May. A null result would give an invalid date and fail.
  expect(new Date(instants?.end_time ?? '')).toEqual(new Date(2024, 4, 31, 17))
  // An end equal to the start is refused too, not just an earlier one.
  expect(instantsOf({ ...oneDay, endTime: '09:00' })).toBeNull()
  expect(instantsOf({ ...oneDay, startDay: '2024-06-01' })).toBeNull()
})

test("a start or end that she doesn't change stays the same instant, whatever time zone she is in", () => {
  // In Los Angeles, 1:30 comes twice that night, and the time alone wouldn't tell which one is meant.
  const block = { start_time: '2024-11-03T09:30:00+00:00', end_time: '2024-11-03T20:00:00+00:00', reason: '' }
  const span = spanOf(block)
  // The stored strings must come back character for character, even where the local offset isn't
  // +00:00.
  expect(instantsOf(span, block)).toEqual({ start_time: block.start_time, end_time: block.end_time })
  // Only the end is built anew. The 5th differs from the block's last day in every time zone.
  expect(instantsOf({ ...span, endDay: '2024-11-05' }, block)?.start_time).toBe(block.start_time)
})
