import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'

/** Sign-in and onboarding, without a header or tabs. */
export function AuthLayout() {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }} />
  )
}
