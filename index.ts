import 'expo-router/entry'
import { configService } from '@/services/backend/configuration'
import { handleBackgroundMessages } from '@/services/messages/background-messages'

handleBackgroundMessages()

// It asks the server while the rest of the app is still loading.
void configService.initialize()
