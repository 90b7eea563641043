import '@/platform/icon-fonts'
import '@/platform/browser-back'
import 'expo-router/entry'
import { askEarly } from '@/components/start/first-route'
import { connection } from '@/platform/connection'
import { configService } from '@/services/backend/configuration'
import { handleBackgroundMessages } from '@/services/messages/background-messages'

connection.follow()

/** The public page of a professional, which asks for nothing but its own contents. */
const isClientsPage = process.env.EXPO_OS === 'web' && window.location.pathname.startsWith('/site/')

if (!isClientsPage) {
  handleBackgroundMessages()
  // Both ask the server while the rest of the app is still loading.
  void configService.initialize()
  void askEarly()
}
