import { currentUserId } from '@/platform/session'

/**
 * Waits for a request of hers. If somebody else has signed in meanwhile, it never ends: nobody else reads what was meant
 * for her, and whatever should follow isn't saved in another account.
 */
export async function answerFor<Result>(userId: string, request: Promise<Result>): Promise<Result> {
  await request.catch(() => {})
  return [userId, null].includes(currentUserId()) ? request : new Promise(() => {})
}
