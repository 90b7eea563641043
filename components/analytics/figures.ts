import { addDays } from 'date-fns/addDays'
import { startOfWeek } from 'date-fns/startOfWeek'
import type { BookingAnalytics } from '@/services/money/analytics'
import { formatDateForDB, minutesOfDay } from '@/utils/dates'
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

const hourOf = ({ time }: BookingAnalytics) => Math.floor(minutesOfDay(time) / 60)

export const isOnBoard = (booking: BookingAnalytics) => hours.includes(hourOf(booking))

/** Cancelled bookings and no-shows are listed but earn nothing. */
const counts = ({ status }: BookingAnalytics) => status === 'active'

export const isCancelled = ({ status }: BookingAnalytics) => status === 'cancelled'

export const totalOf = (bookings: BookingAnalytics[]): Cents =>
  cents(bookings.filter(counts).reduce((sum, { amount }) => sum + amount, 0))

/** The revenue and the number of appointments up to and including each hour on the board. */
export const getDayHourlyRevenue = (bookings: BookingAnalytics[]) =>
  hours.map(hour => {
    const soFar = bookings.filter(one => counts(one) && hourOf(one) <= hour)
    return { revenue: totalOf(soFar), appointments: soFar.length }
  })

/** The bookings of one weekday of this week, earliest first. -1 is the Saturday before. */
export function bookingsOfDay(bookings: BookingAnalytics[], weekday: number, now: Date): BookingAnalytics[] {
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
