import { queryOptions } from '@tanstack/react-query'
import { notifyClient } from '@/services/appointments/notices'
import {
  fetchTextActivity,
  fetchTextBalance,
  fetchTextSettings,
  openTextBalance,
  saveAutoReload,
  saveTextSettings,
  type TextSettings,
} from '@/services/messages/texts'
import { keepSaved } from './keep-saved'
import { queryClient } from './query-client'

export const textSettingsQuery = (userId: string) =>
  queryOptions({ queryKey: ['textSettings', userId], queryFn: () => fetchTextSettings(userId) })

/** Settings that older rows lack. They count as switched on. */
const laterKinds = ['fee_payments', 'deposit_charged', 'rebooking_text', 'fee_charged'] as const

export const withLaterKinds = (settings: TextSettings): TextSettings => ({
  ...settings,
  ...Object.fromEntries(laterKinds.map(kind => [kind, settings[kind] ?? true])),
})

export async function changeTextSettings(userId: string, changes: Partial<TextSettings>): Promise<void> {
  const query = textSettingsQuery(userId)
  const stored = queryClient.getQueryData(query.queryKey)
  const unset = laterKinds.filter(kind => stored?.[kind] === null).map(kind => [kind, true])
  await keepSaved(query, saveTextSettings(userId, { ...Object.fromEntries(unset), ...changes }))
}

export const textBalanceQuery = (userId: string) =>
  queryOptions({ queryKey: ['textBalance', userId], queryFn: () => fetchTextBalance(userId) })

/** The same balance for the screens where she tops it up. */
export const filledTextBalanceQuery = (userId: string) =>
  queryOptions({
    queryKey: ['textBalance', userId, 'filled'],
    async queryFn() {
      const balance = await openTextBalance(userId)
      queryClient.setQueryData(textBalanceQuery(userId).queryKey, balance)
      return balance
    },
    staleTime: 0,
  })

export const changeAutoReload = (userId: string, dollars: number | null): Promise<void> =>
  keepSaved(filledTextBalanceQuery(userId), saveAutoReload(userId, dollars))

export const textActivityQuery = (userId: string) =>
  queryOptions({
    queryKey: ['textBalance', userId, 'activity'],
    queryFn: () => fetchTextActivity(userId),
    staleTime: 0,
  })

/** Call this after sending texts, since each one costs her money, and after a top-up. */
export const refreshTextBalance = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(textBalanceQuery(userId))

/** Tells a client about their appointment by e-mail, text or both. Fails if neither was sent. */
export const tellClient: typeof notifyClient = (event, appointment, ...rest) =>
  notifyClient(event, appointment, ...rest).finally(() => void refreshTextBalance(appointment.user_id))
