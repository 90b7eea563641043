import { queryOptions } from '@tanstack/react-query'
import { type ColorSettings, keepColorSettings, readColorSettings } from '@/services/menu/colors'
import { queryClient } from './query-client'

/** How she chooses the colours of her appointments, on this phone. */
export const colorSettingsQuery = (userId: string) =>
  queryOptions({
    queryKey: ['colorSettings', userId],
    queryFn: readColorSettings,
    staleTime: Number.POSITIVE_INFINITY,
  })

export function changeColorSettings(userId: string, changes: Partial<ColorSettings>): void {
  const { queryKey } = colorSettingsQuery(userId)
  const settings = queryClient.setQueryData(queryKey, settings => settings && { ...settings, ...changes })
  if (settings) void keepColorSettings(settings)
}
