import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** News and settings, which open from the dashboard. */
export function CardsStack() {
  return (
    <Stack screenOptions={{ contentStyle: { backgroundColor: Colors.background } }}>
      <Stack.Screen name="news" options={buildStackHeaderOptions({ title: 'News' })} />
      <Stack.Screen name="settings" options={buildStackHeaderOptions({ title: 'Settings' })} />
    </Stack>
  )
}
