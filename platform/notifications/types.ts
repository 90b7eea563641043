import type { UnknownRecord } from '@/utils/records'

export type PushMessage = {
  messageId?: string
  /** What the phone shows. A message without this part is meant for the app alone. */
  notification?: { title?: string; body?: string }
  data?: UnknownRecord
}

export type ShownNotification = {
  title: string
  body: string
  data: UnknownRecord
  /** Decides the sound. On Android it is also the channel that she can silence. */
  channel: 'default' | 'payments'
}

/** The phone shows this by itself at that time, even while the app is closed. Pressing it only opens the app. */
export type Reminder = { id: string; title: string; body: string; at: Date }

/** A notification that she pressed, whether the app or the system showed it. */
export type Press = { id: string; data: UnknownRecord }

/** Push messages, and the notifications that the phone shows. Any of these may fail. */
export type Notifications = {
  /** False on an emulator, which push messages can't reach. */
  isPhysicalDevice: boolean
  /** Creates the channels, and lets notifications show while the app is open. */
  prepare(): Promise<void>
  /** Whether notifications may be shown. Asks her if she hasn't answered yet. */
  requestPermission(): Promise<boolean>
  /** The token that the server needs to reach this phone. */
  getToken(): Promise<string | null>
  onTokenRefresh(listener: (token: string) => void): () => void
  /** Prepares the phone for its next user: removes reminders, badge and notifications, and gives up the token. */
  reset(): Promise<void>

  /** Messages that arrive while the app is open. The phone doesn't show these by itself. */
  onMessage(listener: (message: PushMessage) => void): () => void
  /** Messages that arrive while the app isn't open. The phone shows these by itself. */
  onBackgroundMessage(handler: (message: PushMessage) => Promise<void>): void

  show(notification: ShownNotification): Promise<void>
  /** Replaces an earlier reminder with the same id. */
  scheduleReminder(reminder: Reminder): Promise<void>
  /** The reminders that are still to come. */
  getReminders(): Promise<Pick<Reminder, 'id' | 'at'>[]>
  cancelReminder(id: string): Promise<void>
  cancelAllReminders(): Promise<void>
  setBadge(count: number): Promise<void>
  /** May report a press twice, and an old one again when she reopens the app. */
  onPress(listener: (press: Press) => void): void
  /** The press that started the app. `onPress` may report it, too. */
  getInitialPress(): Promise<Press | null>
}
