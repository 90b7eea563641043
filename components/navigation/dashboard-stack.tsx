import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** What the dashboard opens above the tabs. Folders with a stack of their own draw their own headers. */
export function DashboardStack() {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}>
      <Stack.Screen name="analytics" options={buildStackHeaderOptions({ title: 'Analytics' })} />
      <Stack.Screen name="notifications" options={buildStackHeaderOptions({ title: 'Notifications' })} />
    </Stack>
  )
}
