import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query'
import { fetchDeliveryLog, fetchDeliveryLogs, logsPerPage } from '@/services/messages/delivery-logs'
import { queryClient } from './query-client'

/** The e-mails and texts to her clients, newest first. Each time the list opens, it starts from the first page. */
export const deliveryLogsQuery = (userId: string) =>
  infiniteQueryOptions({
    queryKey: ['deliveryLogs', userId],
    queryFn: ({ pageParam }) => fetchDeliveryLogs(userId, pageParam),
    initialPageParam: 0,
    getNextPageParam: (last, pages) => (last.length < logsPerPage ? undefined : pages.flat().length),
    gcTime: 0,
    staleTime: 0,
  })

/** One e-mail or text, taken from the list if it is there; null if it doesn't exist. */
export const deliveryLogQuery = (userId: string, id: string) =>
  queryOptions({
    queryKey: ['deliveryLog', userId, id],
    queryFn: () => fetchDeliveryLog(userId, id),
    initialData: () =>
      queryClient
        .getQueryData(deliveryLogsQuery(userId).queryKey)
        ?.pages.flat()
        .find(log => log.id === id),
    // By the next time, the list may have a newer copy.
    gcTime: 0,
  })
