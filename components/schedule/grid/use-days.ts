import { useCalendar, withoutRequests } from '@/hooks/data/appointments'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useBlockedTime } from '@/hooks/data/vacation-hours'
import { formatDateForDB } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'
import { type VacationView, vacationPeriod } from '@/utils/vacation'

export type DaysRead = ReturnType<typeof useDays>

/** The days that a view needs for a date: the day itself, its week, or all weeks that its month touches. */
function daysAround(date: Date, view: VacationView): Days {
  const { from, to } = vacationPeriod(date, view)
  return { from: formatDateForDB(from), to: formatDateForDB(to) }
}

/**
 * Everything the schedule draws for a day, a week or a month. Whatever hasn't loaded yet is empty here, so empty only
 * means free once `isRead` is true.
 */
export function useDays(date: Date, view: VacationView) {
  const calendar = useCalendar(daysAround(date, view), withoutRequests)
  // Read by the month, so that all views and pages share one request. The month of a Sunday includes its whole week.
  const blockedTime = useBlockedTime(daysAround(date, 'month'))
  const hours = useBusinessHours(useUserId())

  const parts = [
    { isRead: calendar.data !== undefined, hasFailed: calendar.isError, read: calendar.refetch },
    { isRead: blockedTime.data !== undefined, hasFailed: blockedTime.isError, read: blockedTime.refetch },
    { isRead: hours.isRead, hasFailed: Boolean(hours.error), read: hours.refetch },
  ]
  const missing = parts.filter(({ isRead }) => !isRead)
  return {
    appointments: calendar.data ?? [],
    vacationHours: blockedTime.data ?? [],
    businessHours: hours.businessHours,
    isRead: missing.length === 0,
    hasFailed: missing.some(({ hasFailed }) => hasFailed),
    readAgain: () => Promise.all(missing.map(({ read }) => read())),
  }
}
