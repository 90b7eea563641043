import { Stack } from 'expo-router'
import { useNotificationPresses } from '@/actions/open-intent'
import { Colors } from '@/constants/colors'
import { useSession } from '@/platform/session'
import { Loading } from '../ui/states/loading'

/** Everything a user sees once she has signed in and finished onboarding. */
export function MainLayout() {
  const { userId } = useSession()
  useNotificationPresses(userId)
  // Nobody is signed in, so the intro is about to open.
  if (!userId) return <Loading />
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}>
      <Stack.Screen name="(tabs)" />
    </Stack>
  )
}
