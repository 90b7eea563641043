import { useCalendar, withoutRequests } from '@/hooks/data/appointments'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useBlockedTime } from '@/hooks/data/vacation-hours'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'
import { type VacationView, vacationPeriod } from '@/utils/vacation'

export type DaysRead = ReturnType<typeof useDays>

/** The days that a view needs for one of them: the day itself, its week, or all weeks that its month touches. */
function daysAround(day: string, view: VacationView): Days {
  const { from, to } = vacationPeriod(createDateFromParts(day, ''), view)
  return { from: formatDateForDB(from), to: formatDateForDB(to) }
}

/**
 * Everything the schedule draws for a day, a week or a month. Whatever hasn't loaded yet is empty here, so empty only
 * means free once `isRead` is true.
 */
export function useDays(day: string, view: VacationView) {
  const calendar = useCalendar(daysAround(day, view), withoutRequests)
  // Read by the month, so that all views and pages share one request. The month of a Sunday includes its whole week.
  const blockedTime = useBlockedTime(daysAround(day, 'month'))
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
