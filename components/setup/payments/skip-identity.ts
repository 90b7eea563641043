import { suggestedTasks } from '@/constants/setup-tasks'
import { skipTask } from '@/hooks/data/setup'
import { endTutorial } from '@/hooks/data/user'
import { writeEntry } from '@/services/backend/device-store'

/** Notes that she will set up payments later. Returns whether there are still suggested tasks for her. */
export async function skipIdentity(userId: string): Promise<boolean> {
  await endTutorial(userId).catch(cause => {
    throw new Error('Unable to update tutorial status.', { cause })
  })
  try {
    const { suggestedDone } = await skipTask(userId, 'payments')
    await writeEntry('tutorialCompleted', true)
    return suggestedTasks.some(({ id }) => !suggestedDone.includes(id))
  } catch (cause) {
    throw new Error('Failed to skip identity verification.', { cause })
  }
}
