import { type PropsWithChildren, useEffect } from 'react'
import { AppState } from 'react-native'
import { refreshMoney } from '@/hooks/data/balance'
import { recountUnread, useUnreadCountOnIcon } from '@/hooks/data/notifications'
import { useSession } from '@/platform/session'
import { isNotedAsSignedIn } from '@/services/account/account'
import {
  keepReceiving,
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
    let isReached = false
    void startReceiving(userId, end.signal).then(answer => {
      isReached = answer
    })
    const listener = AppState.addEventListener('change', async state => {
      // While she is logging out she isn't noted as signed in any more, and this phone must get nothing.
      if (state === 'active' && isReached && (await isNotedAsSignedIn(userId))) void keepReceiving(userId)
    })
    return () => {
      end.abort()
      listener.remove()
    }
  }, [userId])

  useEffect(() => subscribeToNotificationChanges(changedUser => void recountUnread(changedUser)), [])
  useEffect(() => subscribeToMoneyNews(refreshMoney), [])

  return children
}
