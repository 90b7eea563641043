import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import {
  countRequests,
  fetchInbox,
  fetchInboxAppointment,
  type InboxAppointment,
  markAppointmentAsRead,
  markAppointmentsAsRead,
} from '@/services/appointments/inbox'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { answerFor } from './answer-for'
import { refreshAppointments, rereadAppointments } from './appointments'
import { useAskAgain } from './ask-again'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** The number of requests that are waiting for her answer. */
export const requestCountQuery = (userId: string) =>
  queryOptions({
    queryKey: ['requestCount', userId],
    queryFn: () => countRequests(userId),
    staleTime: 0,
  })

const allOf = (userId: string) => ['inbox', userId]

/** All appointments and requests she has ever had, with their payments. */
const inboxQuery = (userId: string) =>
  queryOptions({
    queryKey: [...allOf(userId), 'all'],
    queryFn: () => fetchInbox(userId),
    staleTime: Number.POSITIVE_INFINITY,
  })

/** One appointment or request; null if it doesn't exist. Until it has been read, the copy from the list shows. */
const inboxAppointmentQuery = (userId: string, id: string) =>
  queryOptions<InboxAppointment | null>({
    queryKey: [...allOf(userId), id],
    queryFn: () => fetchInboxAppointment(userId, id),
    placeholderData: () => queryClient.getQueryData(inboxQuery(userId).queryKey)?.find(one => one.id === id),
    gcTime: 0,
    staleTime: 0,
  })

/** The appointments of her inbox, read each time it opens and then kept current. */
export function useInbox() {
  const query = inboxQuery(useUserId())
  useRefreshOnReturn(query.queryKey)
  return useQuery({ ...query, refetchOnMount: 'always', refetchInterval: useAskAgain() })
}

/**
 * One appointment or request, kept current. `isPlaceholderData` is true while only the copy from the list is there.
 * Opening it marks it as read.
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

/** Refreshes what is on screen at once, and the rest when it is next shown. */
export async function refreshInbox(userId: string): Promise<void> {
  await Promise.all([
    queryClient.invalidateQueries(requestCountQuery(userId)),
    queryClient.invalidateQueries({ queryKey: allOf(userId) }),
  ])
}

export const isInInbox = (userId: string, id: string): boolean =>
  queryClient.getQueryData(inboxQuery(userId).queryKey)?.some(one => one.id === id) ?? false

/** Beyond this number, reading the whole list is faster than reading them one by one. */
const mostSingleReads = 5

/** Reads only these appointments, and updates them in the list. */
async function rereadInbox(userId: string, ids: string[]): Promise<void> {
  const { queryKey } = inboxQuery(userId)
  const list = queryClient.getQueryCache().find({ queryKey })
  // A read that is already under way may miss the change.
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

/** Refreshes the calendar and the inbox, for changes that affect many appointments, such as a client's new name. */
export function showAllChanged(userId: string): void {
  void refreshAppointments(userId)
  void refreshInbox(userId)
}

/** Reads only these appointments, and updates them in the calendar and the inbox. */
export function showChanged(userId: string, ids: string[], isNews = false): void {
  void rereadAppointments(userId, ids, isNews)
  void rereadInbox(userId, ids)
}

/** Waits for a change to one appointment to be saved, and then refreshes that appointment. */
export async function showSavedVisit<Result>(
  userId: string,
  id: string,
  saving: Promise<Result>,
): Promise<Result> {
  try {
    const result = await answerFor(userId, saving)
    showChanged(userId, [id])
    return result
  } catch (error) {
    // Somebody else may have taken the time, or the change was saved and only the answer was lost.
    void refreshAppointments(userId)
    throw error
  }
}

export async function markAsRead(userId: string, ids: string[]): Promise<void> {
  await markAppointmentsAsRead(ids, userId)
  queryClient.setQueryData(inboxQuery(userId).queryKey, held =>
    held?.map(one => (ids.includes(one.id) ? { ...one, has_user_read: true } : one)),
  )
}
