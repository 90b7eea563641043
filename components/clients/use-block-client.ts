/*
 * Changes whether a client is blocked and tells her how it went. The ask function puts a
 * confirmation in front of the mutation and picks the direction from the current state, while
 * block starts it at once.
 */
import { useMutation } from '@tanstack/react-query'
import { changeBlocked } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { whyNot } from '@/utils/refusal'

type Client = { id: number; name: string; isBlocked: boolean }

/** Blocks a client from booking with her, or unblocks them. */
export function useBlockClient({ id, name, isBlocked }: Client) {
  const userId = useUserId()
  const { mutate, isPending } = useMutation({
    mutationFn: (blocked: boolean) => changeBlocked(userId, id, blocked),
    // A false result means that no record was updated, which is not an error but mustn't be
    // announced as success. The wording follows the value that was sent, not isBlocked, which may
    // have changed by now.
    onSuccess(isDone, blocked) {
      const verb = blocked ? 'Block' : 'Unblock'
      if (!isDone) return showAlert(`Unable to ${verb}`, 'No client record was found to update.')
      showAlert(`Client ${verb}ed`, `${name || 'This client'} has been ${verb.toLowerCase()}ed.`)
    },
    onError: (error, blocked) =>
      showAlert('Error', whyNot(error, `Unable to ${blocked ? 'block' : 'unblock'} this client right now.`)),
  })

  const ask = () => {
    const who = name || 'this client'
    if (isBlocked) {
      showAlert('Unblock Client', `Unblock ${who}? They will be able to book with you again.`, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Unblock', style: 'destructive', onPress: () => mutate(false) },
      ])
      return
    }
    const question = `Block ${who}? They will be prevented from booking with you in the future.`
    showAlert('Block Client', question, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Block', style: 'destructive', onPress: () => mutate(true) },
    ])
  }
  // Since block doesn't ask, its caller should have her consent already.
  return { ask, block: () => mutate(true), isPending }
}
