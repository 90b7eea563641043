import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'
import { fetchVacationHours, type VacationBlock, watchVacationHours } from '@/services/appointments/hours'
import { eventEmitter } from '@/services/backend/events'
import { touches, type VacationView, vacationPeriod } from '@/utils/vacation'

/** Her blocked-out time in the day, week or month around a date, kept current. */
export function useVacationHours(
  userId: string | null | undefined,
  date: Date | null | undefined,
  view: VacationView = 'day',
) {
  const queryClient = useQueryClient()
  const period = date ? vacationPeriod(date, view) : null
  const queryKey = ['vacationHours', userId, period?.from.toISOString(), period?.to.toISOString()]
  const {
    data: vacationHours = [],
    isLoading,
    error,
    refetch,
  } = useQuery({
    queryKey,
    queryFn: userId && period ? () => fetchVacationHours(userId, period) : skipToken,
    staleTime: 0,
  })

  const reload = useEffectEvent(() => {
    if (period) void refetch()
  })
  useEffect(() => {
    if (!userId) return
    const listener = eventEmitter.addListener('vacationHoursUpdated', () => reload())
    const stopWatching = watchVacationHours(userId, () => reload())
    return () => {
      listener.remove()
      stopWatching()
    }
  }, [userId])

  return {
    vacationHours,
    filteredVacationHours:
      view === 'day' && period ? vacationHours.filter(block => touches(block, period)) : vacationHours,
    isLoading,
    error,
    fetchVacationHours: refetch,
    setVacationHours: (blocks: VacationBlock[]) => queryClient.setQueryData(queryKey, blocks),
  }
}
