import { FreshSignInCancelled, settleFreshSignIn } from '@/hooks/fresh-sign-in'
import { leavePhone } from '@/hooks/log-out'
import { queryClient } from '@/hooks/query-client'
import { userQuery } from '@/hooks/use-supabase'
import { showAlert } from '@/platform/alert'
import { signOut } from '@/platform/sign-in'
import type { SignedInUser } from '@/platform/sign-in/types'
import { deleteUser } from '@/services/account'
import { logAppError } from '@/services/log'

/** Deletes her data, then her sign-in. Where it fails, trying again goes on. */
export async function deleteAccount(account: SignedInUser): Promise<void> {
  let problem = 'Failed to delete account.'
  try {
    // Without it her sign-in would be left over when her data is gone.
    await settleFreshSignIn()

    problem = 'Failed to delete user data.'
    await deleteUser(account.id)

    problem = 'Failed to delete account.'
    await leavePhone(account.id, async () => {
      await account.delete()
      await signOut().catch(error => logAppError(error, 'signOut', 'deleteAccount', account.id))
    })
  } catch (error) {
    if (error instanceof FreshSignInCancelled) return
    void logAppError(error, 'deleteAccount', 'Settings', account.id)
    void queryClient.invalidateQueries(userQuery(account.id))
    showAlert('Error', problem)
  }
}
