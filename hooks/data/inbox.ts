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
import {
  confirmAppointment,
  processAppointmentConfirmation,
} from '@/services/appointments/request-confirmation'
import { rejectRequest as reject } from '@/services/appointments/request-rejection'
import type { Cents } from '@/utils/money'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { refreshAppointments, rereadAppointments } from './appointments'
import { useAskAgain } from './ask-again'
import { refreshClients } from './clients'
import { dropNotificationsOf } from './notifications'
import { refreshPayments } from './payments'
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

/** One of them; null if it doesn't exist. Until it has been read, the copy from the list shows. */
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
 * One of them, kept current. `isPlaceholderData` is true while only the copy from the list is there. Opening it marks it
 * as read.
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

/** Reads only these appointments, and updates them in the calendar and the inbox. */
export function showChanged(userId: string, ids: string[], isNews = false): void {
  void rereadAppointments(userId, ids, isNews)
  void rereadInbox(userId, ids)
}

/** Waits for a change to one appointment to be saved, and then refreshes that appointment. */
export async function showSaved<Result>(
  userId: string,
  id: string,
  saving: Promise<Result>,
): Promise<Result> {
  try {
    const result = await saving
    showChanged(userId, [id])
    return result
  } catch (error) {
    // Somebody else may have taken the time, or the change was saved and only the answer was lost.
    void refreshAppointments(userId)
    throw error
  }
}

/** Refreshes a request that was answered or withdrawn, and removes the notifications about it. */
export function showAnswered(userId: string, id: string): void {
  showChanged(userId, [id])
  dropNotificationsOf(userId, id)
}

type Confirmation = { request: InboxAppointment; withDeposit: boolean; depositAmount: Cents }

/** The link for paying a deposit after the client's card was declined. */
export type DepositLink = {
  url: string
  /** Whether the client got the link by e-mail; undefined if we don't know. */
  isSent?: boolean
  isConfirmed: boolean
}

/**
 * Confirms a request, with a deposit if she wants one. If the card is declined, it returns a link for the deposit and
 * still confirms the request. `failure` says why that didn't work.
 */
export async function confirmRequest(
  userId: string,
  { request, withDeposit, depositAmount }: Confirmation,
): Promise<(DepositLink & { failure?: unknown }) | undefined> {
  const confirmation = { request, userId, withDeposit, depositAmount }
  const { paymentLink, isLinkSent } = await processAppointmentConfirmation(confirmation)
  if (withDeposit) void refreshPayments(userId)
  const link = paymentLink ? { url: paymentLink, isSent: isLinkSent } : undefined
  try {
    if (link) await confirmAppointment(request, userId)
  } catch (failure) {
    return link && { ...link, isConfirmed: false, failure }
  }
  showAnswered(userId, request.id)
  // Confirming a new client adds them to her client list.
  void refreshClients(userId)
  return link && { ...link, isConfirmed: true }
}

/** Rejects a request, unless the client has paid a deposit and she doesn't know that yet. */
export async function rejectRequest(userId: string, id: string, knowsOfDeposit: boolean) {
  const rejection = await reject({ id }, userId, { knowsOfDeposit })
  if (rejection.status === 'rejected') showAnswered(userId, id)
  return rejection
}

export async function markAsRead(userId: string, ids: string[]): Promise<void> {
  await markAppointmentsAsRead(ids, userId)
  queryClient.setQueryData(inboxQuery(userId).queryKey, held =>
    held?.map(one => (ids.includes(one.id) ? { ...one, has_user_read: true } : one)),
  )
}
