import { queryOptions, useMutation, useMutationState, useQuery } from '@tanstack/react-query'
import { showAlert } from '@/platform/alert'
import {
  addClient,
  type ClientFields,
  type ClientRecord,
  fetchClient,
  fetchClientHistory,
  fetchClients,
  type NewClient,
  removeClient,
  saveClientNotes,
  setClientBlocked,
  updateClient,
} from '@/services/clients/clients'
import { type Candidate, type ImportOptions, importContacts } from '@/services/clients/import'
import { whyNot } from '@/utils/refusal'
import { createStore } from '@/utils/store'
import { answerFor } from './answer-for'
import { showAllChanged } from './inbox'
import { queryClient } from './query-client'
import { useUserId } from './user'

// A report changes nothing that the app shows, so there is nothing to refresh.
export { reportClient } from '@/services/clients/clients'

export const clientsQuery = (userId: string) =>
  queryOptions({ queryKey: ['clients', userId], queryFn: () => fetchClients(userId) })

export const refreshClients = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(clientsQuery(userId))

/** The client she added last. After an import there is no id. */
export const lastAdded = createStore<{ clientId?: number }>({})

/** Adds a client. Trying again with the same draft key doesn't add a second one. */
export async function addToBook(userId: string, added: NewClient, draftKey: string) {
  try {
    const client = await answerFor(userId, addClient(userId, added, draftKey))
    lastAdded.set({ clientId: client.client_id })
    return client
  } finally {
    // Even a failed request may have added the client.
    void refreshClients(userId)
  }
}

export async function importIntoBook(userId: string, chosen: Candidate[], options: ImportOptions) {
  try {
    return await answerFor(userId, importContacts(userId, chosen, options))
  } finally {
    // Even an import that fails may have added some of them.
    lastAdded.set({})
    void refreshClients(userId)
  }
}

export async function removeFromBook(userId: string, clientId: number): Promise<void> {
  try {
    await answerFor(userId, removeClient(userId, clientId))
    queryClient.setQueryData(clientsQuery(userId).queryKey, clients =>
      clients?.filter(({ client_id }) => client_id !== clientId),
    )
  } finally {
    void refreshClients(userId)
  }
}

/** One client, read again each time, since she may edit it. Until then, the copy from her book shows. */
const clientQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['client', userId, clientId],
    queryFn: () => fetchClient(userId, clientId),
    enabled: clientId > 0,
    gcTime: 0,
    placeholderData: () =>
      queryClient.getQueryData(clientsQuery(userId).queryKey)?.find(one => one.client_id === clientId),
  })

/** `notesBefore` is what the notes said when she started to edit them. */
type ClientChange = { changes: Partial<ClientFields>; notesBefore: string }

const changeKey = (userId: string, clientId: number) => ['changeClient', userId, clientId]

/** One client, with changes that are still being saved. `isPlaceholderData`: so far only the copy from her book. */
export function useClient(clientId: number) {
  const userId = useUserId()
  const { data, isPlaceholderData, isLoadingError } = useQuery(clientQuery(userId, clientId))
  const changes = useMutationState({
    filters: { mutationKey: changeKey(userId, clientId), status: 'pending' },
    select: ({ state }) => (state.variables as ClientChange).changes,
  })
  const client = data && changes.reduce<ClientRecord>((one, change) => ({ ...one, ...change }), data)
  return { client, isPlaceholderData, isLoadingError }
}

/** Refreshes the client's sheet, her book and all appointments, which show the client's name. */
function refreshClient(userId: string, clientId: number): void {
  void queryClient.invalidateQueries(clientQuery(userId, clientId))
  void refreshClients(userId)
  showAllChanged(userId)
}

function showSavedClient(userId: string, clientId: number, changes: Partial<ClientRecord>): void {
  const { queryKey } = clientQuery(userId, clientId)
  queryClient.setQueryData(queryKey, client => client && { ...client, ...changes })
  refreshClient(userId, clientId)
}

/** Changes a client's name, e-mail address or notes. Saves one change after the other, so that the last one wins. */
export function useClientChange(clientId: number) {
  const userId = useUserId()
  return useMutation({
    mutationKey: changeKey(userId, clientId),
    scope: { id: `client_${userId}_${clientId}` },
    async mutationFn({ changes: { notes, ...changes }, notesBefore }: ClientChange) {
      await answerFor(userId, updateClient(userId, clientId, changes))
      const saved =
        notes === undefined
          ? changes
          : {
              ...changes,
              notes: await answerFor(userId, saveClientNotes(userId, clientId, notes, notesBefore)),
            }
      showSavedClient(userId, clientId, saved)
    },
    onError(error) {
      // Perhaps only the answer was lost.
      refreshClient(userId, clientId)
      showAlert('Error', whyNot(error, 'Unable to update client details.'))
    },
  })
}

/** Blocks or unblocks a client. Returns false when the client never was in her book. */
export async function changeBlocked(userId: string, clientId: number, blocked: boolean): Promise<boolean> {
  try {
    const isDone = await answerFor(userId, setClientBlocked(userId, clientId, blocked))
    if (isDone) showSavedClient(userId, clientId, { blocked })
    return isDone
  } catch (error) {
    refreshClient(userId, clientId)
    throw error
  }
}

export const clientHistoryQuery = (userId: string, clientId: number) =>
  queryOptions({
    queryKey: ['clientHistory', userId, clientId],
    queryFn: () => fetchClientHistory(userId, clientId),
    staleTime: 0,
  })
