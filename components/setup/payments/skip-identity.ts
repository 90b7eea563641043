import { isBuilt } from '@/constants/screens'
import { suggestedTasks } from '@/constants/setup-tasks'
import { changeUser } from '@/services/account/account'
import { getSuggestedCompletedTasks, markTaskAsSkipped } from '@/services/account/setup-tasks'
import { writeEntry } from '@/services/backend/device-store'

const suggestions = '/main/dashboard/setup/suggested'

/** Notes that she sets up payments later, and tells which screen comes next. */
export async function skipIdentity(userId: string): Promise<string> {
  await changeUser(userId, { tutorial: true }).catch(cause => {
    throw new Error('Unable to update tutorial status.', { cause })
  })
  try {
    await markTaskAsSkipped('payments')
    await writeEntry('tutorialCompleted', true)
    const done = await getSuggestedCompletedTasks()
    const hasMore = suggestedTasks.some(({ id, route }) => isBuilt(route) && !done.includes(id))
    return hasMore && isBuilt(suggestions) ? suggestions : '/main/(tabs)/dashboard'
  } catch (cause) {
    throw new Error('Failed to skip identity verification.', { cause })
  }
}
