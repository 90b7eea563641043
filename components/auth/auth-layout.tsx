import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'

/** What a professional passes through on her way into the app: the screens alone, without header or tabs. */
export function AuthLayout() {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }} />
  )
}
