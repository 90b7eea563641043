import { suggestedTasks } from '@/constants/setup-tasks'
import { endTutorial } from '@/hooks/data/user'
import { getSuggestedCompletedTasks, markTaskAsSkipped } from '@/services/account/setup-tasks'
import { writeEntry } from '@/services/backend/device-store'

/** Notes that she will set up payments later. Returns whether there are still suggested tasks for her. */
export async function skipIdentity(userId: string): Promise<boolean> {
  await endTutorial(userId).catch(cause => {
    throw new Error('Unable to update tutorial status.', { cause })
  })
  try {
    await markTaskAsSkipped('payments')
    await writeEntry('tutorialCompleted', true)
    const done = await getSuggestedCompletedTasks()
    return suggestedTasks.some(({ id }) => !done.includes(id))
  } catch (cause) {
    throw new Error('Failed to skip identity verification.', { cause })
  }
}
