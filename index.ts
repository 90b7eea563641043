import 'expo-router/entry'
import { configService } from '@/services/backend/configuration'
import { handleBackgroundMessages } from '@/services/messages/background-messages'

handleBackgroundMessages()

// The rest of the app is still being read meanwhile.
void configService.initialize()
