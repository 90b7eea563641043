import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'

/** What the dashboard opens above the tabs. Folders with a stack of their own draw their own headers. */
export function DashboardStack() {
  return (
    <Stack>
      <Stack.Screen name="analytics" options={buildStackHeaderOptions({ title: 'Analytics' })} />
      <Stack.Screen name="notifications" options={buildStackHeaderOptions({ title: 'Notifications' })} />
    </Stack>
  )
}
