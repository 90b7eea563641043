import { useMutation, useMutationState, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { notificationsQuery } from '@/hooks/data/notifications'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { showAlert } from '@/platform/alert'
import { markNotificationAsRead, type Notification } from '@/services/messages/notification-list'
import { markAllNotificationsAsRead, subscribeToNotificationChanges } from '@/services/messages/notifications'

const markingKey = (userId: string) => ['markAsRead', userId]

/** The id of one notification, or all of them. */
type Marked = string | 'all'

const mark = (notifications: Notification[] | undefined, marked: Marked[]) =>
  notifications?.map(one =>
    marked.some(id => id === 'all' || id === one.id) ? { ...one, is_read: true } : one,
  )

/** Her notifications, newest first. What she marks as read shows as read at once, and goes back if saving fails. */
export function useNotificationList() {
  const userId = useUserId()
  const { data, error, refetch } = useQuery(notificationsQuery(userId))
  useRefreshOnReturn(notificationsQuery(userId).queryKey)

  useEffect(() => {
    const { queryKey } = notificationsQuery(userId)
    return subscribeToNotificationChanges(() => {
      // What she marks herself already shows, so there is nothing to reload.
      const isHers = queryClient.isMutating({ mutationKey: markingKey(userId) }) > 0
      void queryClient.invalidateQueries({ queryKey, refetchType: isHers ? 'none' : 'active' })
    })
  }, [userId])

  const mutationKey = markingKey(userId)
  const { mutate } = useMutation({
    mutationKey,
    mutationFn: (marked: Marked) =>
      marked === 'all' ? markAllNotificationsAsRead(userId) : markNotificationAsRead(userId, marked),
    onSuccess: (_, marked) =>
      queryClient.setQueryData(notificationsQuery(userId).queryKey, notifications =>
        mark(notifications, [marked]),
      ),
    onError() {
      // It may have been saved if only the answer was lost.
      void refetch()
      showAlert('Not marked as read', 'Check your connection and try again.')
    },
  })
  const marking = useMutationState({
    filters: { mutationKey, status: 'pending' },
    select: ({ state }) => state.variables as Marked,
  })

  return { notifications: mark(data, marking), error, refetch, markAsRead: mutate }
}
