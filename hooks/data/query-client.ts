import { MutationCache, QueryCache, QueryClient } from '@tanstack/react-query'
import { keepAnswer } from './last-answer'

let lastSavedAt = 0

/** Holds what the screens have read from the server. It is emptied when she signs out. */
export const queryClient = new QueryClient({
  queryCache: new QueryCache({ onSuccess: (answer, query) => keepAnswer(query, answer) }),
  mutationCache: new MutationCache({
    onSettled() {
      lastSavedAt = Date.now()
    },
  }),
  defaultOptions: {
    queries: {
      staleTime: 60_000,
      gcTime: 600_000,
      retry: 1,
      refetchOnWindowFocus: false,
      // A phone may reach the server even when it reports no connection, so always try.
      networkMode: 'always',
    },
    mutations: { networkMode: 'always' },
  },
})

// Keeps what she has typed but not saved until she signs out.
queryClient.setQueryDefaults(['draft'], { gcTime: Number.POSITIVE_INFINITY })

/**
 * Call it before showing a broken screen again, because the data it had read may be what broke it. Other open screens
 * keep showing their data until the new answers arrive.
 */
export async function readAllAnew(): Promise<void> {
  queryClient.removeQueries({ type: 'inactive', predicate: ({ queryKey }) => queryKey[0] !== 'draft' })
  await queryClient.refetchQueries({ type: 'active' })
}

/** Whether she has saved anything since then or is saving now. If so, a change on the server may be her own. */
export const hasSavedSince = (time: number): boolean => queryClient.isMutating() > 0 || lastSavedAt >= time
