import 'expo-router/entry'
import { askEarly } from '@/components/start/first-route'
import { connection } from '@/platform/connection'
import { configService } from '@/services/backend/configuration'
import { handleBackgroundMessages } from '@/services/messages/background-messages'

connection.follow()
handleBackgroundMessages()

// Both ask the server while the rest of the app is still loading.
void configService.initialize()
void askEarly()
