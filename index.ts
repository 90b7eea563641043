import 'expo-router/entry'
import { configService } from '@/services/backend/configuration'
import { handleBackgroundMessages } from '@/services/messages/background-messages'

handleBackgroundMessages()

// Asks the server for its configuration while the rest of the app is still loading.
void configService.initialize()
