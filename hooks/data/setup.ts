import { queryOptions, useQuery } from '@tanstack/react-query'
import {
  calculateSetupProgress,
  getSkippedTasks,
  getSuggestedCompletedTasks,
  recallSetupProgress,
} from '@/services/account/setup-tasks'

/** The steps of the setup guide that are done. Every screen may finish one, so no answer holds for long. */
export const setupProgressQuery = (userId: string) =>
  queryOptions({
    queryKey: ['setupProgress', userId],
    queryFn: () => calculateSetupProgress(userId),
    staleTime: 0,
  })

/** What the phone notes about the setup. */
export const setupNotesQuery = (userId: string) =>
  queryOptions({
    queryKey: ['setupNotes', userId],
    async queryFn() {
      const [skipped, suggestedDone, lastProgress] = await Promise.all([
        getSkippedTasks(),
        getSuggestedCompletedTasks(),
        recallSetupProgress(),
      ])
      return { skipped, suggestedDone, lastProgress }
    },
    staleTime: 0,
  })

/** Until the server has answered, the steps are those of its last answer; undefined before the first. */
export function useSetupProgress(userId: string) {
  const { data, error, refetch } = useQuery(setupProgressQuery(userId))
  const { data: notes } = useQuery(setupNotesQuery(userId))
  return { done: data ?? notes?.lastProgress, notes, error, refetch }
}
