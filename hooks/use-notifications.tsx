import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react'
import { useSession } from '@/platform/session'
import { startReceiving, subscribeToNotificationChanges } from '@/services/notifications'
import { queryClient } from './query-client'
import { unreadCountKey } from './use-unread-count'

type NotificationsState = {
  /** Push messages for the signed-in user reach this phone. */
  isFirebaseReady: boolean
}

const NotificationsContext = createContext<NotificationsState | null>(null)

export function NotificationsProvider({ children }: PropsWithChildren) {
  const { userId } = useSession()
  const [reachedUser, setReachedUser] = useState<string | null>(null)

  useEffect(() => {
    if (!userId) return
    const end = new AbortController()
    void startReceiving(userId, end.signal).then(isReached => {
      if (!end.signal.aborted) setReachedUser(isReached ? userId : null)
    })
    return () => end.abort()
  }, [userId])

  useEffect(
    () =>
      subscribeToNotificationChanges(changedUser => {
        void queryClient.invalidateQueries({ queryKey: unreadCountKey(changedUser) })
      }),
    [],
  )

  const isFirebaseReady = userId !== null && reachedUser === userId
  return <NotificationsContext value={{ isFirebaseReady }}>{children}</NotificationsContext>
}

export function useNotifications(): NotificationsState {
  const notifications = use(NotificationsContext)
  if (!notifications) throw new Error('useNotifications must be used within a NotificationsProvider')
  return notifications
}
