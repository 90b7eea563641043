import { useMutation } from '@tanstack/react-query'
import { removeFromBook } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { whyNot } from '@/utils/refusal'

/** Removes clients from her book, and tells her when that fails. */
export function useRemoveClient() {
  const userId = useUserId()
  return useMutation({
    mutationFn: (clientId: number) => removeFromBook(userId, clientId),
    onError: error => showAlert('Error', whyNot(error, 'Unable to delete client.')),
  })
}
