import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query'
import { fetchDeliveryLog, fetchDeliveryLogs, logsPerPage } from '@/services/messages/delivery-logs'
import { queryClient } from './query-client'

/** What was sent to her clients, newest first, page by page. Every opening begins afresh. */
export const deliveryLogsQuery = (userId: string) =>
  infiniteQueryOptions({
    queryKey: ['deliveryLogs', userId],
    queryFn: ({ pageParam }) => fetchDeliveryLogs(userId, pageParam),
    initialPageParam: 0,
    getNextPageParam: (last, pages) => (last.length < logsPerPage ? undefined : pages.flat().length),
    gcTime: 0,
    staleTime: 0,
  })

/** One of them, as the list knows it; null when there is none. */
export const deliveryLogQuery = (userId: string, id: string) =>
  queryOptions({
    queryKey: ['deliveryLog', userId, id],
    queryFn: () => fetchDeliveryLog(userId, id),
    initialData: () =>
      queryClient
        .getQueryData(deliveryLogsQuery(userId).queryKey)
        ?.pages.flat()
        .find(log => log.id === id),
    // The list may know better by the next opening.
    gcTime: 0,
  })
