import type { NotificationResponse } from 'expo-notifications'
import type { Press, PushMessage } from './types'

/** A press on a push message, as Cloud Messaging reports it. */
export const pressOfPush = ({ messageId = '', data = {} }: PushMessage): Press => ({ id: messageId, data })

/**
 * A press as expo-notifications reports it, whether on a push message or on one of the app's own notifications. A press
 * on a reminder only opens the app.
 */
export function pressOfResponse({ notification }: NotificationResponse): Press | null {
  const { content, identifier } = notification.request
  return content.data && content.data.remindsAt === undefined ? { id: identifier, data: content.data } : null
}
