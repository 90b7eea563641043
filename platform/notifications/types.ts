import type { UnknownRecord } from '@/utils/records'

export type PushMessage = {
  messageId?: string
  /** What is shown of it. A message without this part is for the app alone. */
  notification?: { title?: string; body?: string }
  data?: UnknownRecord
}

export type ShownNotification = {
  title: string
  body: string
  data: UnknownRecord
  /** Which sound it comes with; on Android also the channel under which she can silence it. */
  channel: 'default' | 'payments'
}

/** The phone shows it by itself at that time, also while the app is closed. A press opens the app and nothing else. */
export type Reminder = { id: string; title: string; body: string; at: Date }

/** A notification that she pressed, whoever had shown it. */
export type Press = { id: string; data: UnknownRecord }

/** Push messages, and the notifications that the phone shows. Everything may fail. */
export type Notifications = {
  /** False on an emulator, which push messages don't reach. */
  isPhysicalDevice: boolean
  /** Makes the channels, and lets notifications show while the app is open. */
  prepare(): Promise<void>
  /** Whether notifications may be shown; asks her where she hasn't answered yet. */
  requestPermission(): Promise<boolean>
  /** Under this token the server reaches the phone. */
  getToken(): Promise<string | null>
  onTokenRefresh(listener: (token: string) => void): () => void
  /** For the next user: takes away reminders, badge and whatever is still shown, and gives the token up. */
  reset(): Promise<void>

  /** Messages that arrive while the app is open. The phone shows nothing of them by itself. */
  onMessage(listener: (message: PushMessage) => void): () => void
  /** Messages that arrive while it isn't, which the phone shows by itself. */
  onBackgroundMessage(handler: (message: PushMessage) => Promise<void>): void

  show(notification: ShownNotification): Promise<void>
  /** The same id again takes the place of the first one. */
  scheduleReminder(reminder: Reminder): Promise<void>
  /** Those that are still to come. */
  getReminders(): Promise<Pick<Reminder, 'id' | 'at'>[]>
  cancelReminder(id: string): Promise<void>
  cancelAllReminders(): Promise<void>
  setBadge(count: number): Promise<void>
  /** Each press comes once. */
  onPress(listener: (press: Press) => void): void
  /** The press that started the app. It may come to `onPress` as well. */
  getInitialPress(): Promise<Press | null>
}
