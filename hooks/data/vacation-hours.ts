import { queryOptions, useQuery } from '@tanstack/react-query'
import { fetchVacationHours, type VacationBlock } from '@/services/appointments/hours'
import {
  blockTime,
  changeBlockedTime,
  deleteBlockedTime,
  fetchVacationBlock,
  type TimeOff,
} from '@/services/appointments/time-off'
import { createDateFromParts } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useAskAgain } from './ask-again'
import { queryClient } from './query-client'
import { useUserId } from './user'

const allOf = (userId: string) => ['vacationHours', userId]

/** Refreshes blocked-out time on screen at once, and the rest when it is next shown. */
export const refreshVacationHours = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId) })

/** Refreshes after a failure too, since the change may be saved and only the answer lost. */
const thenRefresh = (userId: string, saving: Promise<void>): Promise<void> =>
  saving.finally(() => void refreshVacationHours(userId))

/** Blocks out time. Another try with the same key corrects the block that the first try made. */
export const addTimeOff = (userId: string, timeOff: TimeOff, draftKey: string): Promise<void> =>
  thenRefresh(userId, blockTime(userId, timeOff, draftKey))

export const changeTimeOff = (userId: string, blockId: number, changes: Partial<TimeOff>): Promise<void> =>
  thenRefresh(userId, changeBlockedTime(userId, blockId, changes))

export const deleteTimeOff = (userId: string, blockId: number): Promise<void> =>
  thenRefresh(userId, deleteBlockedTime(userId, blockId))

/** Finds a block among those that the calendar has loaded. */
export const findVacationBlock = (userId: string, isWanted: (block: VacationBlock) => boolean) =>
  queryClient
    .getQueriesData<VacationBlock[]>({ queryKey: allOf(userId) })
    .flatMap(([, blocks]) => blocks ?? [])
    .find(isWanted)

/** One block, read again each time it is opened for editing. Until then, the calendar's copy shows. */
export const vacationBlockQuery = (userId: string, blockId: number) =>
  queryOptions({
    queryKey: ['vacationBlock', userId, blockId],
    queryFn: () => fetchVacationBlock(userId, blockId),
    gcTime: 0,
    placeholderData: () => findVacationBlock(userId, ({ id }) => id === blockId),
  })

const blockedTimeQuery = (userId: string, { from, to }: Days) =>
  queryOptions({
    queryKey: [...allOf(userId), from, to],
    queryFn: () =>
      fetchVacationHours(userId, {
        from: createDateFromParts(from, ''),
        to: createDateFromParts(to, '24:00'),
      }),
  })

/** Her blocked-out time on these days, kept current. */
export function useBlockedTime(days: Days) {
  const query = blockedTimeQuery(useUserId(), days)
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchInterval: useAskAgain() })
}

/** Loads these days for `useBlockedTime`, or fails. */
export const ensureBlockedTime = (userId: string, days: Days) =>
  queryClient.ensureQueryData(blockedTimeQuery(userId, days))
