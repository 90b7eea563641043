import { queryOptions } from '@tanstack/react-query'
import { type ClientFields, fetchClient, fetchClientHistory, fetchClients } from '@/services/clients/clients'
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

type SavedChanges = Partial<ClientFields & { blocked: boolean }>

/** Shows what was saved of a client, here and in the book. */
export function showSavedClient(userId: string, clientId: number, changes: SavedChanges): void {
  queryClient.setQueryData(
    clientQuery(userId, clientId).queryKey,
    client => client?.link && { ...client, link: { ...client.link, ...changes } },
  )
  void refreshClients(userId)
}

export const clientHistoryQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['clientHistory', userId, clientId],
    queryFn: () => fetchClientHistory(userId, clientId),
    staleTime: 0,
  })
