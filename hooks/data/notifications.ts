import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import {
  deleteNotificationsAbout,
  fetchNotifications,
  isAbout,
  markNotificationAsRead,
  type Notification,
} from '@/services/messages/notification-list'
import {
  getUnreadNotificationCount,
  markAllNotificationsAsRead,
  subscribeToNotificationChanges,
  updateBadgeCount,
} from '@/services/messages/notifications'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useChange, useWithChanges } from './changes'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Her notifications, newest first. Reading them also updates the number on the bell. */
const notificationsQuery = (userId: string) =>
  queryOptions({
    queryKey: ['notifications', userId],
    async queryFn() {
      const notifications = await fetchNotifications(userId)
      const unread = notifications.filter(one => !one.is_read)
      queryClient.setQueryData(unreadCountQuery(userId).queryKey, unread.length)
      return notifications
    },
    staleTime: 0,
  })

export const unreadCountQuery = (userId: string) =>
  queryOptions({
    queryKey: ['unreadCount', userId],
    queryFn: () => getUnreadNotificationCount(userId),
    staleTime: 0,
  })

/** Her notifications, kept current. What she marks as read shows as read at once, and goes back if saving fails. */
export function useNotifications() {
  const userId = useUserId()
  const query = notificationsQuery(userId)
  const { data, error, refetch } = useQuery(query)
  useRefreshOnReturn(query.queryKey)

  useEffect(() => {
    const { queryKey } = notificationsQuery(userId)
    return subscribeToNotificationChanges(() => {
      // What she marks herself already shows, so there is nothing to reload.
      const isHers = queryClient.isMutating({ mutationKey: queryKey }) > 0
      void queryClient.invalidateQueries({ queryKey, refetchType: isHers ? 'none' : 'active' })
    })
  }, [userId])

  const change = useChange<Notification[]>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    // Only what she marked has changed. The bell hears of it from the service.
    onSaved() {},
  })
  return {
    notifications: useWithChanges(query.queryKey, data),
    error,
    refetch,
    /** Marks the notification with this id, or all of them. */
    async markAsRead(id: string | 'all') {
      const newest = data?.[0]?.created_at ?? ''
      const outcome = await change({
        apply: all => all.map(one => (id === 'all' || id === one.id ? { ...one, is_read: true } : one)),
        save: () =>
          id === 'all' ? markAllNotificationsAsRead(userId, newest) : markNotificationAsRead(userId, id),
        failureTitle: 'Not marked as read',
        failure: () => 'Check your connection and try again.',
      })
      // Shows what has come in since she opened the list.
      if (id === 'all' && outcome === 'saved') void queryClient.invalidateQueries(query)
    },
  }
}

/** The number of unread notifications, 0 until it has been read. */
export const useUnreadCount = (): number => useQuery(unreadCountQuery(useUserId())).data ?? 0

/** Shows the number of unread notifications on the app's icon. */
export function useUnreadCountOnIcon(userId: string | null): void {
  const {
    data: count,
    dataUpdatedAt,
    errorUpdatedAt,
  } = useQuery({
    ...unreadCountQuery(userId ?? ''),
    // The bell reads the number, and this only follows it.
    enabled: false,
  })
  useEffect(() => {
    if (count !== undefined) void updateBadgeCount(count)
  }, [count, dataUpdatedAt, errorUpdatedAt])
}

/** Deletes the notifications about an appointment. */
export function dropNotificationsOf(userId: string, appointmentId: string): void {
  const id = Number(appointmentId)
  queryClient.setQueryData(notificationsQuery(userId).queryKey, held =>
    held?.filter(one => !isAbout([id], one)),
  )
  // If that fails, they only stay in her list.
  void deleteNotificationsAbout(userId, id).catch(() => {})
}

/** Reads the number again. Screens call `emitNotificationChange` instead, which also refreshes the list. */
export async function recountUnread(userId: string): Promise<void> {
  const query = unreadCountQuery(userId)
  // A read that is already under way may miss the change.
  await queryClient.cancelQueries(query)
  await queryClient.prefetchQuery(query)
}
