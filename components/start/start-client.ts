import { QueryClient } from '@tanstack/react-query'

const retryMs = 5_000

/**
 * Queries of the start itself. They are kept apart from what the screens read, since that is emptied for the next user.
 */
export const startClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: Number.POSITIVE_INFINITY,
      retry: false,
      networkMode: 'always',
      // After a failure it goes on trying by itself.
      refetchInterval: ({ state }) => (state.status === 'error' ? retryMs : false),
    },
  },
})
