import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { fetchNotifications } from '@/services/messages/notification-list'
import { getUnreadNotificationCount, updateBadgeCount } from '@/services/messages/notifications'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Her notifications, newest first. What she sees in the list is what the bell counts. */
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

/** How many notifications she has not read, 0 until it is known. */
export const useUnreadCount = (): number => useQuery(unreadCountQuery(useUserId())).data ?? 0

/** Has the app's icon show the number of the bell, also when a read has failed and the last one stays. */
export function useUnreadCountOnIcon(userId: string | null): void {
  const {
    data: count,
    dataUpdatedAt,
    errorUpdatedAt,
  } = useQuery({
    ...unreadCountQuery(userId ?? ''),
    // It only watches: the bell asks.
    enabled: false,
  })
  useEffect(() => {
    if (count !== undefined) void updateBadgeCount(count)
  }, [count, dataUpdatedAt, errorUpdatedAt])
}

/** Call `emitNotificationChange` after adding, marking or deleting a notification: it ends here. */
export async function recountUnread(userId: string): Promise<void> {
  const query = unreadCountQuery(userId)
  // A read that is on its way may have missed the change.
  await queryClient.cancelQueries(query)
  await queryClient.prefetchQuery(query)
}
