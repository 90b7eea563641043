import { notifications } from '@/platform/notifications'
import type { PushMessage } from '@/platform/notifications/types'
import { secureStore } from '@/platform/secure-store'
import { currentUserId } from '@/platform/session'
import { Failure } from '@/utils/failure'
import type { UnknownRecord } from '@/utils/records'
import { SimpleEventEmitter } from '../backend/events'
import { breadcrumb, logAppError } from '../backend/log'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { Json } from '../database.types'

const component = 'Notifications'
const operation = operationsOf(component)

/** A failure of badge or push is reported, but never stops what she is doing. */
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

const changes = new SimpleEventEmitter<{ notificationChanged: string }>()

/** Tells whoever shows a user's notifications that there are others now. */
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

/** The unread count, where she sees it without opening the app. */
export const updateBadgeCount = (count: number) =>
  attempt('updateBadgeCount', currentUserId(), () => notifications.setBadge(count))

export const markAllNotificationsAsRead = (userId: string): Promise<void> =>
  operation('markAllNotificationsAsRead', { userId }, async () => {
    await supabase
      .from('user_notifications')
      .update({ is_read: true })
      .eq('user_id', userId)
      .eq('is_read', false)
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

/** Money has a sound of its own. */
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

/** The server stores what it gives an id, and every payment. */
const isStoredByServer = ({ notification_id, event, payment_id, paymentId, id }: UnknownRecord) =>
  isFilled(notification_id) || (isFilled(event) && [payment_id, paymentId, id].some(isFilled))

async function receive(userId: string, message: PushMessage): Promise<void> {
  const { notification, data = {} } = message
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
}

// --- This phone's place among the receivers ---

/** The token that the server has for this user. */
const tokenKey = (userId: string) => `firebaseToken_${userId}`

/** For whom this phone last received messages. */
const receiverKey = 'firebaseTokenUser'

/**
 * Without a log-out the server still sends the former user's messages here. Nobody else may see them, and a new
 * token puts an end to it.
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

async function savePushToken(userId: string, token: string): Promise<void> {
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
  await secureStore.set(tokenKey(userId), token)
}

/** Receives a user's messages on this phone until `signal` ends it. True when push messages reach it. */
export async function startReceiving(userId: string, signal: AbortSignal): Promise<boolean> {
  const isReached = await attempt('startReceiving', userId, async () => {
    const until = (end: () => void) => signal.addEventListener('abort', end)

    await takeOverPhone(userId)
    if (signal.aborted) return false
    until(notifications.onMessage(message => void receive(userId, message)))

    const token = await requestPushToken()
    const savedToken = await secureStore.get(tokenKey(userId))
    if (!token || signal.aborted) return false
    until(
      notifications.onTokenRefresh(newToken => {
        void attempt('savePushToken', userId, () => savePushToken(userId, newToken))
      }),
    )
    if (token !== savedToken) await savePushToken(userId, token)
    return true
  })
  return isReached ?? false
}

/** Ends it for good, at log-out: call this while she is still signed in, since nobody else may delete her token. */
export async function stopReceiving(userId: string): Promise<void> {
  await attempt('deletePushToken', userId, async () => {
    // Another phone may have taken her messages over meanwhile.
    const token = await notifications.getToken()
    if (!token) return
    await supabase.from('push_tokens').delete().eq('user_id', userId).eq('token', token).throwOnError()
  })
  await attempt('stopReceiving', userId, async () => {
    await secureStore.remove(tokenKey(userId))
    await notifications.reset()
    await secureStore.remove(receiverKey)
  })
}

/** After a log-out that failed: her messages go on reaching this phone. */
export async function resumeReceiving(userId: string): Promise<void> {
  await attempt('resumeReceiving', userId, async () => {
    await secureStore.set(receiverKey, userId)
    const token = await requestPushToken()
    if (token) await savePushToken(userId, token)
  })
  // The icon has lost its number.
  emitNotificationChange(userId)
}
