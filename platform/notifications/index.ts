import {
  deleteToken,
  getInitialNotification,
  getMessaging,
  getToken,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  setBackgroundMessageHandler,
} from '@react-native-firebase/messaging'
import { isDevice } from 'expo-device'
import {
  AndroidImportance,
  AndroidNotificationPriority,
  addNotificationResponseReceivedListener,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  dismissAllNotificationsAsync,
  getAllScheduledNotificationsAsync,
  getLastNotificationResponse,
  IosAuthorizationStatus,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications'
import { clearBadge, setBadge } from './badge'
import { pressOfPush, pressOfResponse } from './presses'
import type { Notifications } from './types'

const reminderChannel = 'appointment-reminders'

async function prepare() {
  setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  })
  const importance = AndroidImportance.HIGH
  // A channel without a sound of its own uses the system's.
  await setNotificationChannelAsync('default', { name: 'Default Channel', importance })
  await setNotificationChannelAsync('payments', { name: 'Payments', importance, sound: 'cha_ching' })
  await setNotificationChannelAsync(reminderChannel, { name: 'Appointment reminders', importance })
}

export const notifications: Notifications = {
  isPhysicalDevice: isDevice,
  prepare,

  async requestPermission() {
    // Android asks her only if there is a channel.
    await prepare()
    const { granted, ios } = await requestPermissionsAsync()
    return granted || ios?.status === IosAuthorizationStatus.PROVISIONAL
  },
  getToken: () => getToken(getMessaging()),
  onTokenRefresh: listener => onTokenRefresh(getMessaging(), listener),
  async reset() {
    await cancelAllScheduledNotificationsAsync()
    await dismissAllNotificationsAsync()
    await clearBadge()
    await deleteToken(getMessaging())
  },

  onMessage: listener => onMessage(getMessaging(), listener),
  onBackgroundMessage: handler => setBackgroundMessageHandler(getMessaging(), handler),

  async show({ title, body, data, channel }) {
    await scheduleNotificationAsync({
      content: {
        title,
        body,
        data,
        color: '#ffffff',
        priority: AndroidNotificationPriority.HIGH,
        // Only for iPhones; on Android the channel decides.
        sound: channel === 'payments' ? 'bell_sparkle.wav' : 'default',
      },
      trigger: { channelId: channel },
    })
  },
  async scheduleReminder({ id, title, body, at }) {
    await scheduleNotificationAsync({
      identifier: id,
      // Not every phone tells later when a scheduled notification is due, so the time is kept here.
      content: { title, body, data: { remindsAt: at.getTime() }, sound: 'default' },
      trigger: { type: SchedulableTriggerInputTypes.DATE, date: at, channelId: reminderChannel },
    })
  },
  async getReminders() {
    const scheduled = await getAllScheduledNotificationsAsync()
    return scheduled.map(({ identifier, content }) => ({
      id: identifier,
      at: new Date(Number(content.data?.remindsAt)),
    }))
  },
  cancelReminder: cancelScheduledNotificationAsync,
  cancelAllReminders: cancelAllScheduledNotificationsAsync,
  setBadge,
  // Cloud Messaging leaves out a press that opens a new window while the app still runs, so both libraries are asked.
  onPress(listener) {
    onNotificationOpenedApp(getMessaging(), message => listener(pressOfPush(message)))
    addNotificationResponseReceivedListener(response => {
      const press = pressOfResponse(response)
      if (press) listener(press)
    })
  },
  async getInitialPress() {
    const message = await getInitialNotification(getMessaging())
    if (message) return pressOfPush(message)
    const response = getLastNotificationResponse()
    return response && pressOfResponse(response)
  },
}
