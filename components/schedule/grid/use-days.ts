import { useCalendar, withoutRequests } from '@/hooks/data/appointments'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useBlockedTime } from '@/hooks/data/vacation-hours'
import { formatDateForDB } from '@/utils/dates'
import { vacationPeriod } from '@/utils/vacation'

export type DaysRead = ReturnType<typeof useDays>

/**
 * All that the schedule draws of some days in a row, which lie in the whole weeks of the month of `around`. What could
 * not be read yet is empty here: only with `isRead` does that mean free time.
 */
export function useDays(first: Date, last = first, around = first) {
  const calendar = useCalendar({ from: formatDateForDB(first), to: formatDateForDB(last) }, withoutRequests)
  // By the month, so that all views and pages share one read.
  const { from, to } = vacationPeriod(around, 'month')
  const blockedTime = useBlockedTime({ from: formatDateForDB(from), to: formatDateForDB(to) })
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
