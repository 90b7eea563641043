import { notifications } from '@/platform/notifications'
import type { Press, PushMessage } from '@/platform/notifications/types'
import { SimpleEventEmitter } from '@/utils/event-emitter'
import { getPushIntent, type NavigationIntent } from '@/utils/notification-navigation'
import { isRecord, parseJson } from '@/utils/records'
import { followCancellation } from '../appointments/reminders'
import { dropEntries, readText, writeText } from '../backend/device-store'
import { breadcrumb, logAppError } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { emitNotificationChange } from './notifications'

const component = 'backgroundMessaging'

// --- Messages while the app is not open ---

/** Reports a message to the server, and shows the unread count that it returns on the app's icon. */
async function reportMessage({ messageId, notification, data = {} }: PushMessage): Promise<void> {
  const userId = (await readText('userId')) ?? null
  try {
    if (!userId) throw new Error('A message arrived while nobody is signed in.')
    // First, since Android may end the app while the server is slow to answer.
    await followCancellation(userId, data)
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
    // A 0 could remove the very message that has just come.
    if (Number(badgeCount) > 0) await notifications.setBadge(Number(badgeCount))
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

const presses = new SimpleEventEmitter<{ notificationPressed: undefined }>()

/** Calls the listener when a pressed notification waits for `takeNavigationIntent`. */
export function subscribeToNotificationPresses(listener: () => void): () => void {
  const subscription = presses.addListener('notificationPressed', listener)
  return () => subscription.remove()
}

const intentKeys = [
  'notificationNavigation',
  'notificationNavTarget',
  'notificationNavParams',
  'notificationNavTabTarget',
]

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

/** How many presses the phone remembers. Android may report an old one again, long after others. */
const mostPresses = 20

/** Notes which screen a pressed notification opens, until the app can open it. The same press is noted once. */
async function keepIntent({ id, data }: Press): Promise<void> {
  breadcrumb(`BackgroundMessaging: notification ${id} pressed`)
  const intent = getPushIntent(data)
  const fields = intent?.params ?? {}
  // In alphabetical order, because each of the phone's libraries reports the same fields in an order of its own.
  const params = JSON.stringify(fields, Object.keys(fields).sort())
  const key = `${id}|${intent?.target ?? ''}|${params}`
  const earlier = (await readText('notificationNavLastKey'))?.split('\n') ?? []
  if (earlier.includes(key)) return

  const entries = {
    notificationNavLastKey: [key, ...earlier].slice(0, mostPresses).join('\n'),
    notificationNavigation: 'true',
    ...(intent && { notificationNavTarget: intent.target, notificationNavParams: params }),
    ...(intent?.tabTarget && { notificationNavTabTarget: intent.tabTarget }),
  }
  // Otherwise parts of an earlier press could get mixed up with this one.
  await dropEntries(intentKeys)
  await Promise.all(Object.entries(entries).map(([name, text]) => writeText(name, text)))
  presses.emit('notificationPressed')
}

/** Returns which screen the last pressed notification opens, and forgets it. */
export const takeNavigationIntent = (): Promise<NavigationIntent | null> =>
  inTurn('takeNavigationIntent', async () => {
    const [isWaiting, target, params, tabTarget] = await Promise.all(intentKeys.map(readText))
    if (!isWaiting) return null
    await dropEntries(intentKeys)
    const readParams = parseJson(params)
    if (!target || !isRecord(readParams)) return { target: '/main/dashboard/notifications', params: {} }
    return {
      target,
      params: readParams as NavigationIntent['params'],
      tabTarget: tabTarget ?? undefined,
    }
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
