import { useEffect } from 'react'
import { isBuilt } from '@/constants/screens'
import { subscribeToNotificationPresses, takeNavigationIntent } from '@/services/messages/background-messages'
import type { NavigationIntent } from '@/utils/notification-navigation'
import { openPath, whenFreeToOpen } from './open-path'

const inbox = '/main/dashboard/appointments'

/** The list that has to lie under a sheet, wherever the sheet is opened from. */
const listUnder = (target: string) => (target === `${inbox}/appointment-details` ? inbox : undefined)

/**
 * Opens what a notification is about, on top of its tab. If that screen doesn't exist, opens the list of
 * notifications.
 */
export function openIntent({ target, params, tabTarget }: NavigationIntent): void {
  if (!isBuilt(target)) return openPath('/main/dashboard/notifications')
  const below = listUnder(target) ?? tabTarget ?? target
  if (below === target || !isBuilt(below)) return openPath(target, { params })
  whenFreeToOpen(below, () => {
    openPath(below)
    setTimeout(openPath, 50, target, { params })
  })
}

async function followPress(): Promise<void> {
  const intent = await takeNavigationIntent()
  if (intent) openIntent(intent)
}

/** Takes her where a pressed notification leads, even if the press started the app or came before she signed in. */
export function useNotificationPresses(userId: string | null): void {
  useEffect(() => {
    if (!userId) return
    void followPress()
    return subscribeToNotificationPresses(() => void followPress())
  }, [userId])
}
