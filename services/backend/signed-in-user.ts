import { currentUserId } from '@/platform/session'
import { Failure } from '@/utils/failure'

/** Her id, for a write that is told nobody's. */
export function signedInUser(): string {
  const userId = currentUserId()
  if (!userId) throw new Failure('signedOut')
  return userId
}
