import { queryOptions } from '@tanstack/react-query'
import { fetchTextBalance, fetchTextSettings } from '@/services/messages/texts'
import { queryClient } from './query-client'

export const textSettingsQuery = (userId: string) =>
  queryOptions({ queryKey: ['textSettings', userId], queryFn: () => fetchTextSettings(userId) })

export const textBalanceQuery = (userId: string) =>
  queryOptions({ queryKey: ['textBalance', userId], queryFn: () => fetchTextBalance(userId) })

/** Every text costs her something, so call this after sending one. */
export const refreshTextBalance = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(textBalanceQuery(userId))
