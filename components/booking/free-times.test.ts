/*
 * Checks the start times that are offered for a day, and how each quarter of an hour is labelled
 * when she picks a time freely. Both tables describe a day in short strings, which `dayOf` turns
 * into the input that the two functions share. Results are joined into one string, so a failure
 * shows the whole day at once.
 */
import { expect, test } from 'vitest'
import type { BusinessHoursByWeekday } from '@/utils/business-hours'
import { findFreeTimes, listQuarterHours } from './free-times'

/** Reads "10:00-11:00" as a time on Monday the 9th, and "23:30-00:30 08" as one that began the evening before. */
function span(text: string) {
  // Without a day after the space, the span falls on the 9th, the day that is being tested.
  const [times = '', day = '09'] = text.split(' ')
  const [start_time = '', end_time = ''] = times.split('-')
  return { date: `2026-03-${day}`, start_time, end_time }
}

type Case = { open?: string; breaks?: string[]; taken?: string[]; duration?: number; interval?: string }

function dayOf({ open = '09:00-13:00', breaks = [], taken = [], duration = 60, interval = '30' }: Case) {
  const ids = { id: 1, business_hour_id: 1, user_id: 'user_1' }
  // Only Monday has hours, because the tested date is a Monday. An empty `open` makes it a closed
  // day.
  const hours: BusinessHoursByWeekday = {
    monday: open
      ? { ...span(open), ...ids, isOpen: true, breaks: breaks.map(one => ({ ...span(one), ...ids })) }
      : { isOpen: false },
  }
  return { date: '2026-03-09', hours, appointments: taken.map(span), duration, interval }
}

// A start counts only if the whole service fits: 60 minutes before closing at 13:00 make 12:00 the
// last one. An empty string stands for no times at all.
test.each<[string, Case, string]>([
  ['a free morning', {}, '09:00 09:30 10:00 10:30 11:00 11:30 12:00'],
  ['an appointment', { taken: ['10:00-11:00'] }, '09:00 11:00 11:30 12:00'],
  ['a break', { breaks: ['10:00-11:00'] }, '09:00 11:00 11:30 12:00'],
  ['a break that an appointment cuts', { breaks: ['10:00-11:00'], taken: ['10:30-12:00'] }, '09:00 12:00'],
  [
    'four minutes left of a break',
    { breaks: ['10:00-11:00'], taken: ['10:04-11:00'] },
    '09:00 11:00 11:30 12:00',
  ],
  [
    'a start as soon as somebody has gone',
    { open: '09:10-12:00', taken: ['09:10-10:05'], duration: 30 },
    '10:10 10:30 10:40 11:10',
  ],
  ['closing at midnight', { open: '21:00-00:00' }, '21:00 21:30 22:00 22:30 23:00'],
  ['one that ends after midnight', { open: '21:00-00:00', taken: ['22:30-00:30'] }, '21:00 21:30'],
  ['one from the evening before', { open: '00:00-02:00', taken: ['23:00-00:45 08'] }, '01:00'],
  ['one without a length counts as an hour', { taken: ['10:00-10:00'] }, '09:00 11:00 11:30 12:00'],
  ['a closed day', { open: '' }, ''],
  ['longer than the day', { duration: 300 }, ''],
  ['nothing chosen yet', { duration: 0 }, ''],
  ['steps of 5 minutes', { open: '09:00-10:15', interval: '5' }, '09:00 09:05 09:10 09:15'],
  ['steps of 10 minutes', { open: '09:00-10:25', interval: '10' }, '09:00 09:10 09:20'],
  ['steps of 15 minutes', { open: '09:00-10:30', interval: '15' }, '09:00 09:15 09:30'],
  ['steps of an hour', { interval: '60' }, '09:00 10:00 11:00 12:00'],
  ['steps of two hours', { open: '09:00-15:00', interval: '120' }, '09:00 11:00 13:00'],
  ['steps as long as the service', { interval: 'service', duration: 45 }, '09:00 09:45 10:30 11:15 12:00'],
])('free times: %s', (_, day, expected) => expect(findFreeTimes(dayOf(day)).join(' ')).toBe(expected))

/** What she reads beside a quarter of an hour. */
function describe(day: Case, time: string) {
  // A time that isn't in the list also reads as "taken", so a mistyped time in a case can pass for
  // a booked one.
  const slot = listQuarterHours(dayOf(day)).find(one => one.time === time)
  if (!slot?.available) return 'taken'
  // The order matters, since a slot may carry several flags and only the first match is described.
  if (slot.extendsIntoBreak) return 'into break'
  if (slot.isDuringBreak) return 'break'
  return slot.isWithinBusinessHours ? 'free' : 'closed'
}

const lunch = { open: '09:00-17:00', breaks: ['12:00-13:00'], taken: ['10:00-11:00'] }

// With 60 minutes, 11:15 would last until 12:15 and into the break, and 16:15 would run past
// closing. With a duration of 0 only the moment counts, so 10:00, where an appointment begins, is
// still free. In the last case 23:00 ends exactly at midnight, while 23:15 meets the appointment
// of the next day.
test.each<[Case, string]>([
  [lunch, '08:45 closed, 09:00 free, 09:15 taken, 10:45 taken, 11:00 free, 11:15 into break'],
  [lunch, '12:00 break, 12:45 break, 13:00 free, 16:00 free, 16:15 closed'],
  [{ ...lunch, duration: 0 }, '10:00 free, 10:15 taken, 10:45 taken, 11:00 free'],
  [{ open: '', taken: ['00:00-01:00 10'] }, '00:00 closed, 23:00 closed, 23:15 taken'],
])('quarter hours: %j: %s', (day, expected) => {
  // The first five characters are the time. Each label is worked out again from it and compared
  // with the written one.
  const found = expected.split(', ').map(one => `${one.slice(0, 5)} ${describe(day, one.slice(0, 5))}`)
  expect(found.join(', ')).toBe(expected)
})
