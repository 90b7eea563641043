import { useEffect } from 'react'
import { isBuilt } from '@/constants/screens'
import { subscribeToNotificationPresses, takeNavigationIntent } from '@/services/messages/background-messages'
import type { NavigationIntent } from '@/utils/notification-navigation'
import { openPath, whenFreeToOpen } from './open-path'

const inbox = '/main/dashboard/appointments'
const setup = '/main/dashboard/setup'

/** In these folders, everything but the first screen is a sheet. */
const foldersOfSheets = [
  '/main/dashboard/clients',
  `${setup}/setup-services`,
  ...['services', 'portfolio', 'links', 'forms', 'online-booking', 'text-balance'].map(
    name => `/main/dashboard/customize-profile/${name}`,
  ),
]

/** Sheets beside screens that are none. */
const sheets: Record<string, string> = {
  [`${inbox}/appointment-details`]: inbox,
  [`${setup}/setup-booking-settings`]: `${setup}/setup-booking`,
  [`${setup}/setup-booking-strategy`]: `${setup}/setup-booking`,
}

/** The screen that has to lie under a sheet. On a phone, a sheet without one fills the window, clock included. */
const screenUnder = (target: string) =>
  sheets[target] ?? foldersOfSheets.find(folder => target.startsWith(`${folder}/`))

/**
 * Opens what a notification is about, on top of its tab. If that screen doesn't exist, opens the list of
 * notifications.
 */
export function openIntent(intent: NavigationIntent): void {
  if (isBuilt(intent.target)) openOnTop(intent)
  else openPath('/main/dashboard/notifications')
}

type Place = Pick<NavigationIntent, 'target' | 'tabTarget'> & Partial<NavigationIntent>

/** Opens a screen from anywhere in the app, together with the one that has to lie under it. */
export function openOnTop({ target, params, tabTarget }: Place): void {
  const below = screenUnder(target) ?? tabTarget ?? target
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
