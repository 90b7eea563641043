import { skipToken, useQuery } from '@tanstack/react-query'
import { fetchBusinessHours } from '@/services/appointments/hours'
import { isBreakTime, isDayOpen, isWithinBusinessHours } from '@/utils/business-hours'
import { useAskAgain } from './ask-again'
import { queryClient } from './query-client'

const keyOf = (userId: string | null | undefined) => ['businessHours', userId]

/** Call this after changing her hours or breaks. */
export const refreshBusinessHours = (userId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: keyOf(userId) })

/** Her opening hours by weekday; without them every day is open. */
export function useBusinessHours(userId: string | null | undefined) {
  const { data, isLoading, error, refetch } = useQuery({
    queryKey: keyOf(userId),
    queryFn: userId ? () => fetchBusinessHours(userId) : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 24 * 60 * 60 * 1000,
    refetchInterval: useAskAgain(),
  })
  const businessHours = data ?? {}
  return {
    businessHours,
    isDayOpen: (weekday: string) => isDayOpen(businessHours, weekday),
    isWithinBusinessHours: (time: Date | string, weekday: string) =>
      isWithinBusinessHours(businessHours, time, weekday),
    isBreakTime: (time: Date | string, weekday: string) => isBreakTime(businessHours, time, weekday),
    /** Else nothing is known of them yet. */
    isRead: data !== undefined,
    isLoading,
    error,
    refetch,
  }
}
