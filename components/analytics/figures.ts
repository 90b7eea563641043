import { addDays } from 'date-fns/addDays'
import { addMinutes } from 'date-fns/addMinutes'
import { startOfWeek } from 'date-fns/startOfWeek'
import type { BookingAnalytics, OtherPayment } from '@/services/money/analytics'
import { createDateFromParts, formatDateForDB, getDurationMinutes, minutesOfDay } from '@/utils/dates'
import { type Cents, cents } from '@/utils/money'

export const DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat']
export const weeks = ['Week 1', 'Week 2', 'Week 3', 'Week 4']

/** The first and last hour on the board, both included. */
export const boardHours = { first: 8, last: 18 }

const hours = Array.from(
  { length: boardHours.last - boardHours.first + 1 },
  (_, place) => boardHours.first + place,
)
export const hourLabels = hours.map(hour => `${hour}:00`)

const hourOf = ({ time }: Pick<BookingAnalytics, 'time'>) => Math.floor(minutesOfDay(time) / 60)

export const isOnBoard = (booking: BookingAnalytics) => hours.includes(hourOf(booking))

/** Cancelled bookings and no-shows are listed but earn nothing. */
const counts = ({ status }: BookingAnalytics) => status === 'active'

export const isCancelled = ({ status }: BookingAnalytics) => status === 'cancelled'

const totalOf = (amounts: Pick<BookingAnalytics, 'amount'>[]): Cents =>
  cents(amounts.reduce((sum, { amount }) => sum + amount, 0))

/** Whether a visit is over. Once it has begun, that is also when it is paid. */
function isDone({ date, time, endTime, paid }: BookingAnalytics, now: Date): boolean {
  const start = createDateFromParts(date, time)
  return addMinutes(start, paid ? 0 : getDurationMinutes(time, endTime)) <= now
}

function sumUp(bookings: BookingAnalytics[], payments: OtherPayment[], now: Date) {
  const booked = totalOf(bookings)
  return {
    revenue: cents(booked + totalOf(payments)),
    averageTicket: cents(Math.round(booked / Math.max(1, bookings.length))),
    completed: bookings.filter(one => isDone(one, now)).length,
  }
}

/** The figures of a whole day, and those up to and including each hour on the board. */
export function summarizeDay(all: BookingAnalytics[], payments: OtherPayment[], now: Date) {
  const bookings = all.filter(counts)
  return {
    whole: sumUp(bookings, payments, now),
    hours: hours.map(hour => {
      const isSoFar = (one: OtherPayment) => hourOf(one) <= hour
      return sumUp(bookings.filter(isSoFar), payments.filter(isSoFar), now)
    }),
  }
}

/** The bookings or payments of one weekday of this week, earliest first. -1 is the Saturday before. */
export function bookingsOfDay<Booking extends OtherPayment>(
  bookings: Booking[],
  weekday: number,
  now: Date,
): Booking[] {
  const day = formatDateForDB(addDays(startOfWeek(now), weekday))
  return bookings.filter(({ date }) => date === day).sort((a, b) => a.time.localeCompare(b.time))
}

/** The bookings of one of this month's four weeks. The last one runs to the end of the month. */
export function bookingsOfWeek(bookings: BookingAnalytics[], week: number, now: Date): BookingAnalytics[] {
  const month = formatDateForDB(now).slice(0, 8)
  return bookings.filter(
    ({ date }) => date.startsWith(month) && Math.min(3, Math.floor((Number(date.slice(8)) - 1) / 7)) === week,
  )
}

/** The percentage of hours on the board with at least one booking, cancelled or not. */
export function fillRateOf(bookings: BookingAnalytics[]): number {
  const filled = new Set(bookings.filter(isOnBoard).map(hourOf))
  return Math.round((100 * filled.size) / hours.length)
}
