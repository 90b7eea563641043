import { type PropsWithChildren, useEffect } from 'react'
import { refreshMoney } from '@/hooks/data/balance'
import { recountUnread, useUnreadCountOnIcon } from '@/hooks/data/notifications'
import { useSession } from '@/platform/session'
import {
  startReceiving,
  subscribeToMoneyNews,
  subscribeToNotificationChanges,
} from '@/services/messages/notifications'

/** Receives push messages for whoever is signed in, and counts the unread ones again after each change. */
export function NotificationsProvider({ children }: PropsWithChildren) {
  const { userId } = useSession()
  useUnreadCountOnIcon(userId)

  useEffect(() => {
    if (!userId) return
    const end = new AbortController()
    void startReceiving(userId, end.signal)
    return () => end.abort()
  }, [userId])

  useEffect(() => subscribeToNotificationChanges(changedUser => void recountUnread(changedUser)), [])
  useEffect(() => subscribeToMoneyNews(refreshMoney), [])

  return children
}
