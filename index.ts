import 'expo-router/entry'
import { handleBackgroundMessages } from '@/services/background-messages'

handleBackgroundMessages()
