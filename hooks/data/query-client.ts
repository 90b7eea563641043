import { QueryClient } from '@tanstack/react-query'

/** What the screens have read from the server. It is emptied when somebody else signs in. */
export const queryClient = new QueryClient({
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
