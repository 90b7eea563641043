import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'

/** News and settings, which open from the dashboard. */
export function CardsStack() {
  return (
    <Stack>
      <Stack.Screen name="news" options={buildStackHeaderOptions({ title: 'News' })} />
      <Stack.Screen name="settings" options={buildStackHeaderOptions({ title: 'Settings' })} />
    </Stack>
  )
}
