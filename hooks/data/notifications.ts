import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { dropNotificationsAbout, fetchNotifications } from '@/services/messages/notification-list'
import { getUnreadNotificationCount, updateBadgeCount } from '@/services/messages/notifications'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Her notifications, newest first. Reading them also updates the number on the bell. */
export const notificationsQuery = (userId: string) =>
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

/** Deletes the notifications about an appointment, if the list has been loaded. */
export function dropNotificationsOf(userId: string, appointmentId: string): void {
  const { queryKey } = notificationsQuery(userId)
  const notifications = queryClient.getQueryData(queryKey)
  if (!notifications) return
  queryClient.setQueryData(queryKey, dropNotificationsAbout([Number(appointmentId)], notifications, userId))
}

/** Reads the number again. Screens call `emitNotificationChange` instead, which also refreshes the list. */
export async function recountUnread(userId: string): Promise<void> {
  const query = unreadCountQuery(userId)
  // A read that is already under way may miss the change.
  await queryClient.cancelQueries(query)
  await queryClient.prefetchQuery(query)
}
