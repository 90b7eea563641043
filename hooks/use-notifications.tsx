/*
 * Holds two subscriptions while mounted: message receiving follows the session's user id, and
 * change events mark the unread count of the user they name as stale.
 */
import { type PropsWithChildren, useEffect } from 'react'
import { useSession } from '@/platform/session'
import { startReceiving, subscribeToNotificationChanges } from '@/services/messages/notifications'
import { queryClient } from './data/query-client'
import { unreadCountKey } from './data/unread-count'

/** Receives the signed-in user's push messages, and has the unread ones counted anew after each change. */
export function NotificationsProvider({ children }: PropsWithChildren) {
  const { userId } = useSession()

  useEffect(() => {
    if (!userId) return
    const end = new AbortController()
    void startReceiving(userId, end.signal)
    // Ends the former user's receiving before the next one's starts, as React runs the cleanup
    // first.
    return () => end.abort()
  }, [userId])

  useEffect(
    () =>
      subscribeToNotificationChanges(changedUser => {
        void queryClient.invalidateQueries({ queryKey: unreadCountKey(changedUser) })
      }),
    [],
  )

  return children
}
