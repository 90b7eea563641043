import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react'
import { useSession } from '@/platform/session'
import { startReceiving } from '@/services/notifications'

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

  const isFirebaseReady = userId !== null && reachedUser === userId
  return <NotificationsContext value={{ isFirebaseReady }}>{children}</NotificationsContext>
}

export function useNotifications(): NotificationsState {
  const notifications = use(NotificationsContext)
  if (!notifications) throw new Error('useNotifications must be used within a NotificationsProvider')
  return notifications
}
