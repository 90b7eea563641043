import { settings } from '@/constants/settings'
import { simulate } from '../simulation'
import type { Notifications, Press, PushMessage, Reminder, ShownNotification } from './types'

/** A test may choose how a message arrives. Otherwise it depends on whether the page is visible. */
type Delivery = PushMessage & { as?: 'foreground' | 'background' | 'tap' }

const bannerMs = 5_000

const listeners = new Set<(message: PushMessage) => void>()
let handleInBackground: (message: PushMessage) => Promise<void> = async () => {}
let press: (press: Press) => void = () => {}
let stream: EventSource | undefined

const pressOf = ({ messageId = '', data = {} }: PushMessage): Press => ({ id: messageId, data })

function receive({ as, ...message }: Delivery) {
  const how = as ?? (document.visibilityState === 'visible' ? 'foreground' : 'background')
  if (how === 'tap') return press(pressOf(message))
  if (how === 'foreground') {
    for (const listener of listeners) listener(message)
    return
  }
  void handleInBackground(message)
  if (message.notification) draw(message.notification, pressOf(message))
}

/** Draws a notification as a phone's system would: above everything, and not as part of the app. */
function draw({ title = '', body = '' }: Partial<ShownNotification>, pressed?: Press): HTMLElement {
  const banner = document.createElement('button')
  banner.dataset.notification = pressed?.id ?? ''
  banner.style.cssText =
    'position:fixed; z-index:2147483647; top:8px; left:8px; right:8px; padding:12px 16px; border:0; border-radius:16px;' +
    'background:#222; color:#fff; font:14px/1.4 sans-serif; text-align:left; white-space:pre-line'
  banner.textContent = `${title}\n${body}`
  banner.onclick = () => {
    banner.remove()
    if (pressed) press(pressed)
  }
  document.body.append(banner)
  return banner
}

function drawBriefly(notification: Partial<ShownNotification>, pressed?: Press) {
  const banner = draw(notification, pressed)
  setTimeout(() => banner.remove(), bannerMs)
}

/** Kept only until the page is closed. */
const reminders = new Map<string, Reminder>()

/** Looks at least this often, because a browser's timer can't run for more than 24 days. */
const glanceMs = 60_000

let glance: ReturnType<typeof setTimeout> | undefined

/** Shows the reminders that are due, then waits for the next one. */
function remind() {
  clearTimeout(glance)
  const now = Date.now()
  for (const { id, at, ...reminder } of reminders.values()) {
    if (at.getTime() > now) continue
    reminders.delete(id)
    drawBriefly(reminder)
  }
  const next = Math.min(...[...reminders.values()].map(({ at }) => at.getTime() - now))
  if (reminders.size) glance = setTimeout(remind, Math.min(next, glanceMs))
}

export const notifications: Notifications = {
  isPhysicalDevice: true,
  prepare: async () => {},
  requestPermission: async () => true,

  async getToken() {
    const { token } = (await simulate('firebase/token')) as { token: string }
    const url = `${settings.sandboxUrl}/sim/firebase/messages?token=${token}`
    if (stream?.url !== url) {
      stream?.close()
      stream = new EventSource(url)
      stream.onmessage = ({ data }) => receive(JSON.parse(data))
    }
    return token
  },
  onTokenRefresh: () => () => {},
  async reset() {
    await notifications.cancelAllReminders()
    document.querySelectorAll('[data-notification]').forEach(banner => banner.remove())
    await notifications.setBadge(0)
    stream?.close()
    stream = undefined
    await simulate('firebase/token', undefined, 'DELETE')
  },

  onMessage(listener) {
    listeners.add(listener)
    return () => listeners.delete(listener)
  },
  onBackgroundMessage(handler) {
    handleInBackground = handler
  },

  async show(notification) {
    drawBriefly(notification, { id: crypto.randomUUID(), data: notification.data })
  },
  async scheduleReminder(reminder) {
    reminders.set(reminder.id, reminder)
    remind()
  },
  getReminders: async () => [...reminders.values()],
  async cancelReminder(id) {
    reminders.delete(id)
  },
  async cancelAllReminders() {
    reminders.clear()
  },
  async setBadge(count) {
    await navigator.setAppBadge?.(count)
  },
  onPress(listener) {
    press = listener
  },
  async getInitialPress() {
    const message = (await simulate('firebase/opened', undefined, 'GET')) as PushMessage | null
    return message && pressOf(message)
  },
}
