import { queryOptions, useQuery } from '@tanstack/react-query'
import type { SetupTaskId } from '@/constants/setup-tasks'
import {
  calculateSetupProgress,
  getSkippedTasks,
  getSuggestedCompletedTasks,
  lastSetupProgress,
  markSuggestedTaskComplete,
  markTaskAsSkipped,
} from '@/services/account/setup-tasks'
import { kept, useLastAnswer } from './last-answer'
import { queryClient } from './query-client'

// No screen shows the list that this adds to, so there is nothing to refresh.
export { markTaskAsComplete } from '@/services/account/setup-tasks'

/** The finished steps of the setup guide. Any screen may finish one, so they are read again each time. */
export const setupProgressQuery = (userId: string) =>
  kept(
    queryOptions({
      queryKey: ['setupProgress', userId],
      queryFn: () => calculateSetupProgress(userId),
      staleTime: 0,
    }),
    lastSetupProgress,
  )

/** Which steps she has skipped and which suggestions she has tried. Only this phone knows. */
export const setupNotesQuery = (userId: string) =>
  queryOptions({
    queryKey: ['setupNotes', userId],
    async queryFn() {
      const [skipped, suggestedDone] = await Promise.all([getSkippedTasks(), getSuggestedCompletedTasks()])
      return { skipped, suggestedDone }
    },
    staleTime: 0,
  })

/** Waits until a note is stored, and returns all of them. */
async function readNotesAfter(userId: string, noting: Promise<void>) {
  await noting
  return queryClient.fetchQuery(setupNotesQuery(userId))
}

/** Notes that she will do a step of the setup guide later. */
export const skipTask = (userId: string, taskId: SetupTaskId) =>
  readNotesAfter(userId, markTaskAsSkipped(taskId))

/** Notes that she has tried a suggestion. */
export const noteSuggestionTried = (userId: string, taskId: string) =>
  readNotesAfter(userId, markSuggestedTaskComplete(taskId))

/** `done` starts with the steps that this phone remembers. It is undefined when it remembers none. */
export function useSetupProgress(userId: string) {
  const query = setupProgressQuery(userId)
  const { data, error, refetch } = useQuery(query)
  const { data: done } = useLastAnswer(query, data)
  const { data: notes } = useQuery(setupNotesQuery(userId))
  return { done, notes, error, refetch }
}
