import { queryOptions, useQuery } from '@tanstack/react-query'
import { fetchNotifications } from '@/services/messages/notification-list'
import { updateBadgeCount } from '@/services/messages/notifications'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Her notifications, newest first. */
export const notificationsQuery = (userId: string) =>
  queryOptions({
    queryKey: ['notifications', userId],
    queryFn: () => fetchNotifications(userId),
    staleTime: 0,
  })

export const unreadCountQuery = (userId: string) =>
  queryOptions({
    queryKey: ['unreadCount', userId],
    async queryFn() {
      const count = await updateBadgeCount(userId)
      // A failure leaves the last number where it is.
      if (count === null) throw new Error('The unread notifications could not be counted.')
      return count
    },
    staleTime: 0,
  })

/** How many notifications she has not read, 0 until it is known. The app's icon shows the same number. */
export const useUnreadCount = (): number => useQuery(unreadCountQuery(useUserId())).data ?? 0

/** Whoever adds, marks or deletes a notification calls `emitNotificationChange`, which ends here. */
export const recountUnread = (userId: string): Promise<void> =>
  queryClient.invalidateQueries(unreadCountQuery(userId))
