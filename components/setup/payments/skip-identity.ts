import { suggestedTasks } from '@/constants/setup-tasks'
import { endTutorial } from '@/hooks/data/user'
import { getSuggestedCompletedTasks, markTaskAsSkipped } from '@/services/account/setup-tasks'
import { writeEntry } from '@/services/backend/device-store'

/** Notes that she sets up payments later, and tells which screen comes next. */
export async function skipIdentity(userId: string): Promise<string> {
  await endTutorial(userId).catch(cause => {
    throw new Error('Unable to update tutorial status.', { cause })
  })
  try {
    await markTaskAsSkipped('payments')
    await writeEntry('tutorialCompleted', true)
    const done = await getSuggestedCompletedTasks()
    const hasMore = suggestedTasks.some(({ id }) => !done.includes(id))
    return hasMore ? '/main/dashboard/setup/suggested' : '/main/(tabs)/dashboard'
  } catch (cause) {
    throw new Error('Failed to skip identity verification.', { cause })
  }
}
