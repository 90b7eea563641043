import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import {
  countRequests,
  fetchInbox,
  fetchInboxAppointment,
  type InboxAppointment,
  markAppointmentAsRead,
} from '@/services/appointments/inbox'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useAskAgain } from './ask-again'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** How many requests wait for her answer. It changes with every confirmation, so each look counts anew. */
export const requestCountQuery = (userId: string) =>
  queryOptions({
    queryKey: ['requestCount', userId],
    queryFn: () => countRequests(userId),
    staleTime: 0,
  })

const allOf = (userId: string) => ['inbox', userId]

/** Everything that was ever booked with her or asked for, with its payments. */
const inboxQuery = (userId: string) =>
  queryOptions({
    queryKey: [...allOf(userId), 'all'],
    queryFn: () => fetchInbox(userId),
    staleTime: Number.POSITIVE_INFINITY,
  })

/** One of them; null when there is none. Until it is read, the list tells what it holds of it. */
const inboxAppointmentQuery = (userId: string, id: string) =>
  queryOptions<InboxAppointment | null>({
    queryKey: [...allOf(userId), id],
    queryFn: () => fetchInboxAppointment(userId, id),
    placeholderData: () => queryClient.getQueryData(inboxQuery(userId).queryKey)?.find(one => one.id === id),
    gcTime: 0,
    staleTime: 0,
  })

/** The appointments of her inbox: read when it opens, and kept current from then on. */
export function useInbox() {
  const query = inboxQuery(useUserId())
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchOnMount: 'always', refetchInterval: useAskAgain() })
}

/**
 * One of them, kept current. `isPlaceholderData` as long as only the list's copy is there. Whoever opens it has read it,
 * from wherever they came.
 */
export function useInboxAppointment(id: string) {
  const userId = useUserId()
  const query = useQuery({ ...inboxAppointmentQuery(userId, id), refetchInterval: useAskAgain() })
  const isUnread = query.data?.has_user_read === false
  useEffect(() => {
    if (isUnread) markAppointmentAsRead(id, userId).catch(() => {})
  }, [isUnread, id, userId])
  return query
}

/** What is on screen is read again at once, the rest when it is next shown. */
export async function refreshInbox(userId: string): Promise<void> {
  await Promise.all([
    queryClient.invalidateQueries(requestCountQuery(userId)),
    queryClient.invalidateQueries({ queryKey: allOf(userId) }),
  ])
}

export const isInInbox = (userId: string, id: string): boolean =>
  queryClient.getQueryData(inboxQuery(userId).queryKey)?.some(one => one.id === id) ?? false

/** For more than these, one answer with everything is there sooner than one for each. */
const mostSingleReads = 5

/** Reads the appointments that have changed, and shows them as they are now. */
export async function rereadInbox(userId: string, ids: string[]): Promise<void> {
  const { queryKey } = inboxQuery(userId)
  const list = queryClient.getQueryCache().find({ queryKey })
  // An answer that is on its way may be from before the change.
  const isReading = queryClient.isFetching({ queryKey: allOf(userId) }) > 0
  if (!list?.isActive() || isReading || ids.length > mostSingleReads) return refreshInbox(userId)
  void queryClient.invalidateQueries(requestCountQuery(userId))
  try {
    const read = await Promise.all(
      ids.map(id => queryClient.fetchQuery({ ...inboxAppointmentQuery(userId, id), staleTime: 0 })),
    )
    queryClient.setQueryData(queryKey, held => {
      const now = new Map(held?.map(one => [one.id, one]))
      ids.forEach((id, place) => {
        const found = read[place]
        if (found) now.set(id, found)
        else now.delete(id)
      })
      return held && [...now.values()]
    })
  } catch {
    return refreshInbox(userId)
  }
}
