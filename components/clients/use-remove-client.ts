import { useMutation } from '@tanstack/react-query'
import { clientsQuery, refreshClients } from '@/hooks/data/clients'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { removeClient } from '@/services/clients/clients'
import { whyNot } from '@/utils/refusal'

/** Takes clients out of her book, by id. */
export function useRemoveClient() {
  const userId = useUserId()
  return useMutation({
    mutationFn: (clientId: number) => removeClient(userId, clientId),
    onSuccess(_, clientId) {
      queryClient.setQueryData(clientsQuery(userId).queryKey, clients =>
        clients?.filter(({ client_id }) => client_id !== clientId),
      )
    },
    onError: error => showAlert('Error', whyNot(error, 'Unable to delete client.')),
    onSettled: () => void refreshClients(userId),
  })
}
