import { useMutation } from '@tanstack/react-query'
import { queryClient } from '@/hooks/query-client'
import { clientsQuery, refreshClients } from '@/hooks/use-clients'
import { useUserId } from '@/hooks/use-supabase'
import { showAlert } from '@/platform/alert'
import { removeClient } from '@/services/clients'

/** Takes clients out of her book, by id. */
export function useRemoveClient() {
  const userId = useUserId()
  return useMutation({
    mutationFn: (clientId: number) => removeClient(userId, clientId),
    onSuccess(_, clientId) {
      queryClient.setQueryData(clientsQuery(userId).queryKey, clients =>
        clients?.filter(({ client_id }) => client_id !== clientId),
      )
      void refreshClients(userId)
    },
    onError: () => showAlert('Error', 'Unable to delete client.'),
  })
}
