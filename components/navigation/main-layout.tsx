import { Stack } from 'expo-router'
import { useNotificationPresses } from '@/actions/open-intent'
import { Colors } from '@/constants/colors'
import { useSession } from '@/platform/session'
import { Loading } from '../ui/states/loading'

/** Everything that a signed-in, onboarded user sees. */
export function MainLayout() {
  const { userId } = useSession()
  useNotificationPresses(userId)
  // Someone who has signed out, or who opens such an address without signing in, is on her way to the intro.
  if (!userId) return <Loading />
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}>
      <Stack.Screen name="(tabs)" />
    </Stack>
  )
}
