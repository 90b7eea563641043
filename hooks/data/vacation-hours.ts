import { queryOptions, skipToken, useQuery } from '@tanstack/react-query'
import { fetchVacationHours, type VacationBlock } from '@/services/appointments/hours'
import { fetchVacationBlock } from '@/services/appointments/time-off'
import { createDateFromParts } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'
import { touches, type VacationView, vacationPeriod } from '@/utils/vacation'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useAskAgain } from './ask-again'
import { queryClient } from './query-client'
import { useUserId } from './user'

const allOf = (userId: string | null | undefined) => ['vacationHours', userId]

/** Reads again what is shown, and the rest when it is. */
export const refreshVacationHours = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId) })

/** Finds a block among those that were read for the calendar. */
export const findVacationBlock = (userId: string, isWanted: (block: VacationBlock) => boolean) =>
  queryClient
    .getQueriesData<VacationBlock[]>({ queryKey: allOf(userId) })
    .flatMap(([, blocks]) => blocks ?? [])
    .find(isWanted)

/** One block. Every opening reads afresh, since an edit starts from it; until then the calendar tells. */
export const vacationBlockQuery = (userId: string, blockId: number) =>
  queryOptions({
    queryKey: ['vacationBlock', userId, blockId],
    queryFn: () => fetchVacationBlock(userId, blockId),
    gcTime: 0,
    placeholderData: () => findVacationBlock(userId, ({ id }) => id === blockId),
  })

/** Her blocked-out time in the day, week or month around a date, kept current. */
export function useVacationHours(
  userId: string | null | undefined,
  date: Date | null | undefined,
  view: VacationView = 'day',
) {
  const period = date ? vacationPeriod(date, view) : null
  const queryKey = [...allOf(userId), period?.from.toISOString(), period?.to.toISOString()]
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

const blockedTimeQuery = (userId: string, { from, to }: Days) =>
  queryOptions({
    queryKey: [...allOf(userId), from, to],
    queryFn: () =>
      fetchVacationHours(userId, {
        from: createDateFromParts(from, ''),
        to: createDateFromParts(to, '24:00'),
      }),
  })

/** Her blocked-out time in these days, kept current. */
export function useBlockedTime(days: Days) {
  const query = blockedTimeQuery(useUserId(), days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain() })
}

/** Has it ready for `useBlockedTime`, or fails. */
export const ensureBlockedTime = (userId: string, days: Days) =>
  queryClient.ensureQueryData(blockedTimeQuery(userId, days))
