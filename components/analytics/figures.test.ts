/*
 * Checks the sums for a day and the picking of bookings by day and week against a fixed `now`, so
 * the results don't depend on when the tests run.
 */
import { expect, test } from 'vitest'
import type { BookingAnalytics } from '@/services/money/analytics'
import { cents } from '@/utils/money'
import { bookingsOfDay, bookingsOfWeek, fillRateOf, summarizeDay } from './figures'

/**
 * Ends on the next full hour: 10:45:00 runs until 11:00, so at 10:50 this unpaid visit isn't
 * completed yet.
 */
const booking = (date: string, time: string, dollars = 50, status = 'active'): BookingAnalytics => ({
  id: 0,
  date,
  time,
  endTime: `${Number(time.slice(0, 2)) + 1}:00`,
  client: 'Mia',
  amount: cents(dollars * 100),
  paid: false,
  status,
})

test('a day adds up hour by hour, with quick payments, without cancelled bookings and no-shows', () => {
  const day = [
    booking('2030-05-15', '07:30:00', 40),
    booking('2030-05-15', '10:45:00', 30),
    booking('2030-05-15', '10:00:00', 500, 'cancelled'),
    booking('2030-05-15', '11:00:00', 600, 'no-show'),
    booking('2030-05-15', '19:00:00', 50),
  ]
  const quick = { date: '2030-05-15', time: '12:20:00', amount: cents(2_500) }
  const { whole, hours } = summarizeDay(day, [quick], new Date(2030, 4, 15, 10, 50))
  // The 07:30 booking counts from the first hour on, while the one at 19:00 is only in the whole
  // day: 40 + 30 + 50 + 25 = 145 dollars.
  expect(hours.map(({ revenue }) => revenue / 100)).toEqual([40, 40, 70, 70, ...Array(7).fill(95)])
  // Quick payments stay out of the average: (40 + 30) / 2 = 35 dollars.
  expect(hours[4]).toMatchObject({ averageTicket: 3_500 })
  // Visits that are still to come aren't completed.
  expect(whole).toMatchObject({ revenue: 14_500, completed: 1 })
  // Cancelled bookings and no-shows fill their hour too: 10 and 11 are 2 of 11 hours, or 18%.
  expect(fillRateOf(day)).toBe(18)
})

test('days and weeks follow the calendar', () => {
  // A Thursday evening.
  const now = new Date(2030, 4, 2, 23, 30)
  const days = [
    '2030-05-31',
    '2030-05-22',
    '2030-05-21',
    '2030-05-04',
    '2030-04-28',
    '2030-04-27',
    '2029-05-22',
  ]
  const all = days.map(day => booking(day, '09:00:00'))
  const datesOf = (bookings: BookingAnalytics[]) => bookings.map(({ date }) => date)
  expect([-1, 0, 6].map(day => datesOf(bookingsOfDay(all, day, now)))).toEqual([
    ['2030-04-27'],
    ['2030-04-28'],
    ['2030-05-04'],
  ])
  // Day 31 gives floor(30 / 7) = 4, which is capped to week 3.
  expect([0, 1, 2, 3].map(week => datesOf(bookingsOfWeek(all, week, now)))).toEqual([
    ['2030-05-04'],
    [],
    ['2030-05-21'],
    ['2030-05-31', '2030-05-22'],
  ])
})
