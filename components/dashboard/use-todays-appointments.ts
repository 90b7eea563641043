/*
 * Loads two days of appointments through one query, which runs again after a change to the rows or
 * a failure.
 */
import { useQuery } from '@tanstack/react-query'
import { subDays } from 'date-fns/subDays'
import { useEffect, useEffectEvent } from 'react'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { fetchAppointments } from '@/services/appointments/appointments'
import { watchRows } from '@/services/backend/live-changes'
import { formatDateForDB } from '@/utils/dates'

/** What was booked is written right after the appointment itself. */
const settlingMs = 1_000

const retryMs = 30_000

/** What is booked for today, and for yesterday because that may reach past midnight. Kept current. */
export function useTodaysAppointments(now: Date) {
  const userId = useUserId()
  const today = formatDateForDB(now)
  // The date is part of the key, so the first `now` after midnight starts a new query instead of
  // passing off the old list as today's.
  const queryKey = ['appointments', userId, 'today', today]
  const query = useQuery({
    queryKey,
    queryFn: () => fetchAppointments(userId, { from: formatDateForDB(subDays(now, 1)), to: today }),
    staleTime: 0,
    // Polls only while the last attempt has failed. A success returns false, which ends the
    // interval.
    refetchInterval: ({ state }) => (state.status === 'error' ? retryMs : false),
  })
  useRefreshOnReturn(queryKey)

  // Sees the query of the latest render, so the subscription below can outlive a change of date.
  const reload = useEffectEvent(() => void query.refetch())
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const stopWatching = watchRows('appointments', userId, () => {
      // Every change restarts the wait, so a burst of them leads to a single fetch.
      clearTimeout(timer)
      timer = setTimeout(() => reload(), settlingMs)
    })
    return () => {
      clearTimeout(timer)
      stopWatching()
    }
  }, [userId])

  return query
}
