import { FreshSignInCancelled, settleFreshSignIn } from '@/actions/fresh-sign-in'
import { leavePhone } from '@/actions/log-out'
import { queryClient } from '@/hooks/data/query-client'
import { userQuery } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { signOut } from '@/platform/sign-in'
import type { SignedInUser } from '@/platform/sign-in/types'
import { deleteUser } from '@/services/account/account'
import { logAppError } from '@/services/backend/log'
import { hasFailed } from '@/utils/failure'

const unclear =
  'We got no answer, so your account may or may not have been deleted. Please try again to find out.'

/** Deletes her data, then her sign-in. After a failure, trying again picks up where it stopped. */
export async function deleteAccount(account: SignedInUser): Promise<void> {
  let problem = 'Failed to delete account.'
  try {
    // She confirms her sign-in first: if that failed later, her data would be gone and her sign-in left over.
    await settleFreshSignIn()

    problem = 'Failed to delete user data.'
    await deleteUser(account.id)

    problem = 'Failed to delete account.'
    await leavePhone(account.id, async () => {
      await account.delete()
      await signOut()
    })
  } catch (error) {
    if (error instanceof FreshSignInCancelled) return
    void logAppError(error, 'deleteAccount', 'Settings', account.id)
    void queryClient.invalidateQueries(userQuery(account.id))
    showAlert('Error', hasFailed(error, 'unanswered') ? unclear : problem)
  }
}
