import { queryOptions } from '@tanstack/react-query'
import { fetchClient, fetchClientHistory, fetchClients } from '@/services/clients/clients'
import { queryClient } from './query-client'

/** Her client book. Whoever changes something in it calls `refreshClients`. */
export const clientsQuery = (userId: string) =>
  queryOptions({ queryKey: ['clients', userId], queryFn: () => fetchClients(userId) })

export const refreshClients = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(clientsQuery(userId))

/** One client. Every opening reads afresh, since an edit starts from it. */
export const clientQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['client', userId, clientId],
    queryFn: () => fetchClient(userId, clientId),
    enabled: clientId > 0,
    gcTime: 0,
  })

type SavedChanges = { email?: string | null; full_name?: string; notes?: string; blocked?: boolean }

/** Shows what was saved of a client, here and in the book. */
export function showSavedClient(userId: string, clientId: number, { email, ...own }: SavedChanges): void {
  queryClient.setQueryData(
    clientQuery(userId, clientId).queryKey,
    client =>
      client?.link && {
        ...client,
        email: email === undefined ? client.email : email,
        link: { ...client.link, ...own },
      },
  )
  void refreshClients(userId)
}

export const clientHistoryQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['clientHistory', userId, clientId],
    queryFn: () => fetchClientHistory(userId, clientId),
    staleTime: 0,
  })
