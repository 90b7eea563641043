import { MutationCache, QueryClient } from '@tanstack/react-query'

let lastSavedAt = 0

/** What the screens have read from the server. It is emptied when somebody else signs in. */
export const queryClient = new QueryClient({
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
      // A device that reports no connection may still reach the server: only a request can tell.
      networkMode: 'always',
    },
    mutations: { networkMode: 'always' },
  },
})

// What she has typed and not saved yet lasts as long as her sign-in.
queryClient.setQueryDefaults(['draft'], { gcTime: Number.POSITIVE_INFINITY })

/**
 * For a screen that broke, since what it had read may be the cause. Other open screens show what they have until the new
 * answers are there.
 */
export async function readAllAnew(): Promise<void> {
  queryClient.removeQueries({ type: 'inactive', predicate: ({ queryKey }) => queryKey[0] !== 'draft' })
  await queryClient.refetchQueries({ type: 'active' })
}

/** Whether she has saved anything since then, or is about to: what has changed may be her own doing. */
export const hasSavedSince = (time: number): boolean => queryClient.isMutating() > 0 || lastSavedAt >= time
