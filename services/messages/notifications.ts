import { notifications } from '@/platform/notifications'
import type { PushMessage } from '@/platform/notifications/types'
import { secureStore } from '@/platform/secure-store'
import { currentUserId } from '@/platform/session'
import { SimpleEventEmitter } from '@/utils/event-emitter'
import { Failure } from '@/utils/failure'
import type { UnknownRecord } from '@/utils/records'
import { followCancellation } from '../appointments/reminders'
import { breadcrumb, logAppError } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { Json } from '../database.types'

const component = 'Notifications'
const operation = operationsOf(component)

/** Reports a failure instead of throwing it: trouble with notifications never stops what she is doing. */
async function attempt<Result>(
  place: string,
  userId: string | null,
  work: () => PromiseLike<Result>,
): Promise<Result | null> {
  try {
    return await work()
  } catch (error) {
    void logAppError(error, place, component, userId)
    return null
  }
}

// --- Her notifications ---

const changes = new SimpleEventEmitter<{ notificationChanged: string; moneyMoved: string }>()

/** Tells the screens that a user's notifications have changed. */
export const emitNotificationChange = (userId: string) => changes.emit('notificationChanged', userId)

export function subscribeToNotificationChanges(listener: (userId: string) => void): () => void {
  const subscription = changes.addListener('notificationChanged', listener)
  return () => subscription.remove()
}

export const getUnreadNotificationCount = (userId: string): Promise<number> =>
  operation('getUnreadNotificationCount', { userId }, async () => {
    const { count } = await supabase
      .from('user_notifications')
      .select('*', { count: 'exact', head: true })
      .eq('user_id', userId)
      .eq('is_read', false)
      .throwOnError()
    if (count === null) throw new Failure('broken')
    return count
  })

/** Shows the number of unread notifications on the app's icon. */
export const updateBadgeCount = (count: number) =>
  attempt('updateBadgeCount', currentUserId(), () => notifications.setBadge(count))

/** `newest` is when the newest one that she sees was made. Others may have come in since, and stay unread. */
export const markAllNotificationsAsRead = (userId: string, newest: string): Promise<void> =>
  operation('markAllNotificationsAsRead', { userId }, async () => {
    await supabase
      .from('user_notifications')
      .update({ is_read: true })
      .eq('user_id', userId)
      .eq('is_read', false)
      .lte('created_at', newest)
      .throwOnError()
    emitNotificationChange(userId)
  })

async function saveNotification(userId: string, { notification, data = {} }: PushMessage): Promise<void> {
  await supabase
    .from('user_notifications')
    .insert({
      user_id: userId,
      title: notification?.title || 'New Notification',
      message: notification?.body ?? '',
      data: data as Json,
      notification_type: typeof data.type === 'string' ? data.type : 'general',
    })
    .throwOnError()
}

// --- Messages while the app is open ---

const moneyWords = ['payment', 'deposit', 'tip', 'payout', 'earning', 'revenue']

/** Messages about money have a sound of their own. */
function isMoneyNotification({ notification = {}, data = {} }: PushMessage): boolean {
  const text = [
    data.event || data.notification_event,
    data.type || data.notification_type,
    notification.title,
    notification.body,
  ]
    .join(' ')
    .toLowerCase()
  return moneyWords.some(word => text.includes(word))
}

const isFilled = (value: unknown) => typeof value === 'string' && value !== ''

/** The server has already stored messages that have a `notification_id`, and those about a payment with its id. */
const isStoredByServer = ({ notification_id, event, payment_id, paymentId, id }: UnknownRecord) =>
  isFilled(notification_id) || (isFilled(event) && [payment_id, paymentId, id].some(isFilled))

async function receive(userId: string, message: PushMessage): Promise<void> {
  const { notification, data = {} } = message
  void followCancellation(userId, data)
  if (!notification) return
  breadcrumb(`Notifications: message ${message.messageId} received`)
  const { title, body } = notification
  await Promise.all([
    attempt('showNotification', userId, () =>
      notifications.show({
        title: title || 'Orvi',
        body: body || 'You have a new message',
        data,
        channel: isMoneyNotification(message) ? 'payments' : 'default',
      }),
    ),
    isStoredByServer(data) || attempt('saveNotification', userId, () => saveNotification(userId, message)),
  ])
  emitNotificationChange(userId)
  if (isMoneyNotification(message)) changes.emit('moneyMoved', userId)
}

/** Calls the listener with her id when a message says that a client has paid, or that a payout has arrived. */
export function subscribeToMoneyNews(listener: (userId: string) => void): () => void {
  const subscription = changes.addListener('moneyMoved', listener)
  return () => subscription.remove()
}

// --- This phone's place among the receivers ---

/** For whom this phone last received messages. */
const receiverKey = 'firebaseTokenUser'

/**
 * If the last user never logged out, the server still sends their messages to this phone. A new token stops that, so
 * that nobody else sees them.
 */
async function takeOverPhone(userId: string): Promise<void> {
  const former = await secureStore.get(receiverKey)
  if (former && former !== userId) await notifications.reset()
  await secureStore.set(receiverKey, userId)
}

async function requestPushToken(): Promise<string | null> {
  if (!notifications.isPhysicalDevice) {
    breadcrumb('Notifications: an emulator receives no push messages')
    return null
  }
  const isAllowed = await notifications.requestPermission()
  breadcrumb(`Notifications: permission ${isAllowed ? 'granted' : 'denied'}`)
  return isAllowed ? notifications.getToken() : null
}

/** From now on, her messages come to this phone and to no other. */
const savePushToken = (userId: string, token: string) =>
  attempt('savePushToken', userId, async () => {
    const now = new Date().toISOString()
    await supabase
      .from('push_tokens')
      .upsert({
        user_id: userId,
        token,
        device_type: 'android',
        token_type: 'fcm',
        created_at: now,
        updated_at: now,
      })
      .throwOnError()
  })

/** Receives a user's messages on this phone until `signal` ends it. Returns false if push messages can't reach the phone. */
export async function startReceiving(userId: string, signal: AbortSignal): Promise<boolean> {
  const isReached = await attempt('startReceiving', userId, async () => {
    const until = (end: () => void) => signal.addEventListener('abort', end)

    await takeOverPhone(userId)
    if (signal.aborted) return false
    until(notifications.onMessage(message => void receive(userId, message)))

    const token = await requestPushToken()
    if (!token || signal.aborted) return false
    until(notifications.onTokenRefresh(newToken => void savePushToken(userId, newToken)))
    await savePushToken(userId, token)
    return true
  })
  return isReached ?? false
}

/**
 * Brings her messages back to this phone when she returns to the app, since another one may receive them by now. It
 * doesn't ask for permission: she would return from that question as well, and be asked again.
 */
export async function keepReceiving(userId: string): Promise<void> {
  await attempt('keepReceiving', userId, async () => {
    const token = await notifications.getToken()
    if (token) await savePushToken(userId, token)
  })
}

/** Stops her messages to this phone at log-out. Call this while she still has the right to delete her token. */
export async function stopReceiving(userId: string): Promise<void> {
  await attempt('deletePushToken', userId, async () => {
    // Another phone may receive her messages by now, so delete only the token of this one.
    const token = await notifications.getToken()
    if (!token) return
    await supabase.from('push_tokens').delete().eq('user_id', userId).eq('token', token).throwOnError()
  })
  await attempt('stopReceiving', userId, async () => {
    await notifications.reset()
    await secureStore.remove(receiverKey)
  })
}

/** Sends her messages to this phone again, after a log-out that failed or when her other sign-ins have ended. */
export async function resumeReceiving(userId: string): Promise<void> {
  await attempt('resumeReceiving', userId, async () => {
    await secureStore.set(receiverKey, userId)
    const token = await requestPushToken()
    if (token) await savePushToken(userId, token)
  })
  // This also brings back the number on the app's icon.
  emitNotificationChange(userId)
}
