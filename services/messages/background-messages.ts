import AsyncStorage from '@react-native-async-storage/async-storage'
import { notifications } from '@/platform/notifications'
import type { Press, PushMessage } from '@/platform/notifications/types'
import { getPushIntent, type NavigationIntent } from '@/utils/notification-navigation'
import { isRecord, parseJson } from '@/utils/records'
import { eventEmitter } from '../backend/events'
import { breadcrumb, logAppError } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { emitNotificationChange } from './notifications'

const component = 'backgroundMessaging'

// --- Messages while the app is not open ---

/** Reports a message to the server, and shows the unread count that it returns on the app's icon. */
async function reportMessage({ messageId, notification, data = {} }: PushMessage): Promise<void> {
  let userId: string | null = null
  try {
    // This is plain text instead of JSON, so `readEntry` couldn't read it.
    userId = await AsyncStorage.getItem('userId')
    if (!userId) throw new Error('A message arrived while nobody is signed in.')
    const { badgeCount } = await callMakerApi('/notifications/background', {
      body: {
        userId,
        notification: {
          title: notification?.title || 'New notification',
          body: notification?.body ?? '',
          data,
          type: data.type || 'general',
        },
        timestamp: new Date().toISOString(),
        platform: 'android',
      },
    })
    emitNotificationChange(userId)
    await notifications.setBadge(Number(badgeCount) || 0)
  } catch (error) {
    await logAppError(error, 'backgroundMessageHandler', component, userId, { messageId })
  }
}

/**
 * Call this where the app starts. Android may start the app for a single message, without any screen, and looks for
 * this handler as soon as the code has loaded.
 */
export const handleBackgroundMessages = () => notifications.onBackgroundMessage(reportMessage)

// --- What a pressed notification opens ---

/** Some of these entries are plain text instead of JSON, so `readEntry` couldn't read them. */
const intentKeys = [
  'notificationNavigation',
  'notificationNavTarget',
  'notificationNavParams',
  'notificationNavTabTarget',
] as const

let lastStep: Promise<unknown> = Promise.resolve()

/** Handles one press after the other, because the one that started the app may be reported twice at the same moment. */
function inTurn<Result>(place: string, step: () => Promise<Result>): Promise<Result | null> {
  const result = lastStep.then(step).catch(error => {
    void logAppError(error, place, component)
    return null
  })
  lastStep = result
  return result
}

/** Notes which screen a pressed notification opens, until the app can open it. The same press is noted once. */
async function keepIntent({ id, data }: Press): Promise<void> {
  breadcrumb(`BackgroundMessaging: notification ${id} pressed`)
  const intent = getPushIntent(data)
  const params = JSON.stringify(intent?.params ?? {})
  const key = `${id}|${intent?.target ?? ''}|${params}`
  if ((await AsyncStorage.getItem('notificationNavLastKey')) === key) return

  const entries = {
    notificationNavLastKey: key,
    notificationNavigation: 'true',
    ...(intent && { notificationNavTarget: intent.target, notificationNavParams: params }),
    ...(intent?.tabTarget && { notificationNavTabTarget: intent.tabTarget }),
  }
  // Otherwise parts of an earlier press could get mixed up with this one.
  await AsyncStorage.multiRemove(intentKeys)
  await AsyncStorage.multiSet(Object.entries(entries))
  eventEmitter.emit('notificationPressed')
}

/** Returns which screen the last pressed notification opens, and forgets it. */
export const takeNavigationIntent = (): Promise<NavigationIntent | null> =>
  inTurn('takeNavigationIntent', async () => {
    const [isWaiting, target, params, tabTarget] = (await AsyncStorage.multiGet(intentKeys)).map(
      ([, value]) => value ?? undefined,
    )
    if (!isWaiting) return null
    await AsyncStorage.multiRemove(intentKeys)
    const readParams = parseJson(params)
    if (!target || !isRecord(readParams)) return { target: '/main/dashboard/notifications', params: {} }
    return { target, params: readParams as NavigationIntent['params'], tabTarget }
  })

let isStarted = false

/** Call this once the first screen is there. */
export function startBackgroundMessages(): void {
  if (isStarted) return
  isStarted = true
  notifications.prepare().catch(error => logAppError(error, 'prepareNotifications', component))
  notifications.onPress(press => void inTurn('notificationPress', () => keepIntent(press)))
  void inTurn('initialNotification', async () => {
    const press = await notifications.getInitialPress()
    if (press) await keepIntent(press)
  })
}
