import { queryOptions, useQuery } from '@tanstack/react-query'
import { fetchBusinessHours, lastBusinessHours, saveBusinessHours } from '@/services/appointments/hours'
import { type BusinessHoursMap, toHoursMap } from '@/utils/weekly-hours'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useAskAgain } from './ask-again'
import { kept } from './last-answer'
import { queryClient } from './query-client'

const businessHoursQuery = (userId: string) =>
  kept(
    queryOptions({
      queryKey: ['businessHours', userId],
      queryFn: () => fetchBusinessHours(userId),
      gcTime: 24 * 60 * 60 * 1000,
    }),
    lastBusinessHours,
  )

/** Her opening hours, in the form in which she edits them. */
export const hoursMapQuery = (userId: string) => ({ ...businessHoursQuery(userId), select: toHoursMap })

const refreshBusinessHours = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: businessHoursQuery(userId).queryKey })

/** Saves the changed days. Even a failed request may have saved them, so her hours are read again either way. */
export async function changeBusinessHours(userId: string, days: Partial<BusinessHoursMap>): Promise<void> {
  try {
    await saveBusinessHours(userId, days)
  } catch (error) {
    void refreshBusinessHours(userId)
    throw error
  }
  await refreshBusinessHours(userId)
}

/** Her opening hours by weekday. Until they are known, every day counts as open. */
export function useBusinessHours(userId: string) {
  const query = businessHoursQuery(userId)
  const { data, isLoading, error, refetch } = useQuery({ ...query, refetchInterval: useAskAgain() })
  useRefreshOnReturn(query.queryKey)
  return {
    businessHours: data ?? {},
    /** False until her hours have been read for the first time. */
    isRead: data !== undefined,
    isLoading,
    error,
    refetch,
  }
}
