import { queryOptions } from '@tanstack/react-query'
import { type ClientRecord, fetchClient, fetchClientHistory, fetchClients } from '@/services/clients/clients'
import { queryClient } from './query-client'

/** Her client book. Call `refreshClients` after changing something in it. */
export const clientsQuery = (userId: string) =>
  queryOptions({ queryKey: ['clients', userId], queryFn: () => fetchClients(userId) })

export const refreshClients = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(clientsQuery(userId))

/** One client. Every opening reads afresh, since an edit starts from it; until then her book tells who it is. */
export const clientQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['client', userId, clientId],
    queryFn: () => fetchClient(userId, clientId),
    enabled: clientId > 0,
    gcTime: 0,
    placeholderData: () =>
      queryClient.getQueryData(clientsQuery(userId).queryKey)?.find(one => one.client_id === clientId),
  })

/** Under it a change of a client is saved, and shown meanwhile. */
export const clientChangeKey = (userId: string, clientId: number) => ['changeClient', userId, clientId]

/** Reads a client anew, here and in the book. */
export function refreshClient(userId: string, clientId: number): void {
  void queryClient.invalidateQueries(clientQuery(userId, clientId))
  void refreshClients(userId)
}

/** Shows what was saved of a client, here and in the book. */
export function showSavedClient(userId: string, clientId: number, changes: Partial<ClientRecord>): void {
  const { queryKey } = clientQuery(userId, clientId)
  queryClient.setQueryData(queryKey, client => client && { ...client, ...changes })
  refreshClient(userId, clientId)
}

export const clientHistoryQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['clientHistory', userId, clientId],
    queryFn: () => fetchClientHistory(userId, clientId),
    staleTime: 0,
  })
