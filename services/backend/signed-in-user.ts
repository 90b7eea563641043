import { currentUserId } from '@/platform/session'
import { Failure } from '@/utils/failure'

/** Her id, for writes that aren't given one. */
export function signedInUser(): string {
  const userId = currentUserId()
  if (!userId) throw new Failure('signedOut')
  return userId
}
