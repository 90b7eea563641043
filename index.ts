import 'expo-router/entry'
import { handleBackgroundMessages } from '@/services/background-messages'
import { configService } from '@/services/configuration'

handleBackgroundMessages()

// The rest of the app is still being read meanwhile.
void configService.initialize()
