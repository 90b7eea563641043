import { infiniteQueryOptions, queryOptions, useInfiniteQuery, useMutation } from '@tanstack/react-query'
import { useMemo, useState } from 'react'
import { showAlert } from '@/platform/alert'
import {
  type DeliveryLog,
  fetchDeliveryLog,
  fetchDeliveryLogs,
  logsPerPage,
  markLogsRead,
} from '@/services/messages/delivery-logs'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** The e-mails and texts to her clients, newest first. Each time the list opens, it starts from the first page. */
const deliveryLogsQuery = (userId: string) =>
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

/** A new message pushes the others down, so the last one of a page may come again as the first of the next. */
const withoutRepeats = (pages: DeliveryLog[][]) => [
  ...new Map(pages.flat().map(log => [log.id, log])).values(),
]

/** The messages to her clients, as far as she has scrolled. They show as read as soon as she marks them. */
export function useDeliveryLogs() {
  const userId = useUserId()
  const { data, error, refetch, fetchNextPage, hasNextPage, isFetching, isFetchingNextPage } =
    useInfiniteQuery(deliveryLogsQuery(userId))
  const [read, setRead] = useState<ReadonlySet<string>>(new Set())

  const logs = useMemo(
    () =>
      data &&
      withoutRepeats(data.pages).map(log => (read.has(log.id) ? { ...log, has_user_read: true } : log)),
    [data, read],
  )

  const { mutate, isPending: isMarking } = useMutation({
    mutationFn: ({ id }: { id: string; shown: string[] }) => markLogsRead(userId, id),
    onMutate: ({ shown }) => setRead(read => new Set([...read, ...shown])),
    onError(_, { shown }) {
      setRead(read => new Set([...read].filter(id => !shown.includes(id))))
      // Perhaps only the answer was lost.
      void refetch({ cancelRefetch: false })
      showAlert('Not marked as read', 'Check your connection and try again.')
    },
  })

  return {
    logs,
    error,
    refetch,
    isFetchingNextPage,
    hasNextPage,
    isMarking,
    isAtEnd: !hasNextPage && (data?.pages.length ?? 0) > 1,
    async readOn() {
      if (!hasNextPage || isFetchingNextPage) return
      // The list reports its end only once, so a refresh that is still running must not swallow the call.
      if (isFetching) await refetch({ cancelRefetch: false })
      const { data } = await fetchNextPage({ cancelRefetch: false })
      // A repeated message means that new ones have arrived, and they belong at the top.
      if (data && withoutRepeats(data.pages).length < data.pages.flat().length) await refetch()
    },
    markAsRead: (id: string) => mutate({ id, shown: [id] }),
    markAllAsRead: () =>
      mutate({
        id: 'all',
        shown: logs?.filter(log => !log.has_user_read).map(log => log.id) ?? [],
      }),
  }
}
