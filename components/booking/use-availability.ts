import { useQuery } from '@tanstack/react-query'
import { addDays } from 'date-fns/addDays'
import { useCalendar } from '@/hooks/data/appointments'
import { bookingPreferencesQuery } from '@/hooks/data/booking-rules'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { createDateFromParts, formatDateForDB } from '@/utils/dates'
import { findFreeTimes, listQuarterHours } from './free-times'

type Wanted = {
  /** "yyyy-MM-dd" */
  date: string
  /** In minutes. */
  duration: number
  /** The id or draft key of the appointment being booked or moved. Its own time counts as free. */
  except?: string
}

/**
 * Finds out when an appointment can begin, and stays up to date with her calendar, hours and rules. If one of those
 * can't be read, the state is "failed".
 */
export function useAvailability({ date, duration, except }: Wanted) {
  const userId = useUserId()
  const hours = useBusinessHours(userId)
  const preferences = useQuery(bookingPreferencesQuery(userId))
  // An appointment that begins in the evening may end after midnight.
  const dayAfter = formatDateForDB(addDays(createDateFromParts(date, ''), 1))
  const calendar = useCalendar({ from: date, to: dayAfter })

  const isUnknown = calendar.isError || preferences.isLoadingError || (hours.error && !hours.isRead)
  if (isUnknown) {
    const recalculate = () => Promise.all([calendar.refetch(), preferences.refetch(), hours.refetch()])
    return { state: 'failed', recalculate } as const
  }
  if (!calendar.data || !preferences.data || !hours.isRead) return { state: 'loading' } as const

  const { businessHours } = hours
  const appointments = calendar.data.filter(
    ({ id, draft_key }) => except === undefined || (id !== except && draft_key !== except),
  )
  const day = { date, duration, hours: businessHours, appointments }
  return {
    state: 'known',
    businessHours,
    availabilitySlots: findFreeTimes({ ...day, interval: preferences.data.time_slot_interval }),
    unrestrictedSlots: listQuarterHours(day),
  } as const
}
