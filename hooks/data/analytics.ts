import { queryOptions } from '@tanstack/react-query'
import { addDays } from 'date-fns/addDays'
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { startOfWeek } from 'date-fns/startOfWeek'
import {
  countAppointments,
  countClients,
  fetchBookingAnalytics,
  fetchClientAnalytics,
  fetchMonthlyAnalytics,
  fetchOtherPayments,
  fetchReceived,
  fetchRevenueInsights,
  fetchWeeklyAnalytics,
} from '@/services/money/analytics'
import { formatDateForDB } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'

export type Scope = 'week' | 'month'

// Almost everything she does in the app can change these figures, so every screen reads them again when it opens. The
// keys contain the days, so that last week's figures never show as this week's.
export const analyticsKey = (userId: string) => ['analytics', userId]

const firstDayOf = (scope: Scope, now: Date) =>
  formatDateForDB(scope === 'week' ? startOfWeek(now) : startOfMonth(now))

/** Figures for each day of this week, or for each week of this month. */
export const figuresQuery = (userId: string, scope: Scope, now: Date) =>
  queryOptions({
    queryKey: [...analyticsKey(userId), scope, firstDayOf(scope, now)],
    queryFn: () =>
      (scope === 'week' ? fetchWeeklyAnalytics : fetchMonthlyAnalytics)(userId, formatDateForDB(now)),
    staleTime: 0,
  })

/** Totals for this month, counted from the Sunday on which its first week begins. */
export const overviewQuery = (userId: string, now: Date) =>
  queryOptions({
    queryKey: [...analyticsKey(userId), 'overview', firstDayOf('month', now)],
    queryFn: async () => {
      const from = startOfWeek(startOfMonth(now))
      const to = endOfMonth(now)
      const days = { from: formatDateForDB(from), to: formatDateForDB(to) }
      const [received, appointments, clients] = await Promise.all([
        fetchReceived(userId, from, startOfMonth(addDays(to, 1))),
        countAppointments(userId, days),
        countClients(userId),
      ])
      return { received, appointments, clients }
    },
    staleTime: 0,
  })

/** Revenue of this whole week, or of this month up to today, compared with the days before. */
export function insightsQuery(userId: string, scope: Scope, now: Date) {
  const from = firstDayOf(scope, now)
  const to = formatDateForDB(scope === 'week' ? addDays(startOfWeek(now), 6) : now)
  return queryOptions({
    queryKey: [...analyticsKey(userId), 'insights', scope, from, to],
    queryFn: () => fetchRevenueInsights(userId, { from, to }),
    staleTime: 0,
  })
}

/** Bookings and other payments of this month, this week and the day before it, with which Sunday is compared. */
export function bookingsQuery(userId: string, now: Date) {
  const week = startOfWeek(now)
  const [saturdayBefore, saturday] = [formatDateForDB(addDays(week, -1)), formatDateForDB(addDays(week, 6))]
  const [first, last] = [firstDayOf('month', now), formatDateForDB(endOfMonth(now))]
  const days: Days = {
    from: saturdayBefore < first ? saturdayBefore : first,
    to: saturday > last ? saturday : last,
  }
  return queryOptions({
    queryKey: [...analyticsKey(userId), 'bookings', days],
    queryFn: async () => {
      const [bookings, payments] = await Promise.all([
        fetchBookingAnalytics(userId, days),
        fetchOtherPayments(userId, days),
      ])
      return { bookings, payments }
    },
    staleTime: 0,
  })
}

export const clientRankingQuery = (userId: string) =>
  queryOptions({
    queryKey: [...analyticsKey(userId), 'clients'],
    queryFn: () => fetchClientAnalytics(userId),
    staleTime: 0,
  })
