import { queryOptions, useQuery } from '@tanstack/react-query'
import {
  calculateSetupProgress,
  getSkippedTasks,
  getSuggestedCompletedTasks,
  lastSetupProgress,
} from '@/services/account/setup-tasks'
import { kept, useLastAnswer } from './last-answer'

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

/** `done` starts with the steps that this phone remembers. It is undefined when it remembers none. */
export function useSetupProgress(userId: string) {
  const query = setupProgressQuery(userId)
  const { data, error, refetch } = useQuery(query)
  const { data: done } = useLastAnswer(query, data)
  const { data: notes } = useQuery(setupNotesQuery(userId))
  return { done, notes, error, refetch }
}
