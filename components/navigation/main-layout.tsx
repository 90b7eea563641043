import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { useSupabase } from '@/hooks/use-supabase'

/** Everything that a signed-in, onboarded user sees. */
export function MainLayout() {
  const { userId } = useSupabase()
  // Whoever opens such an address without signing in is on her way to the intro.
  if (!userId) return null
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}>
      <Stack.Screen name="(tabs)" />
    </Stack>
  )
}
