import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

const guide = '/main/dashboard/setup'

const steps = {
  'setup-address': 'Business Address',
  'setup-hours': 'Business Hours',
  'setup-booking': 'Booking Preferences',
}

/** The setup guide and its steps. The menu has a stack of its own, and the payments step draws its own header. */
export const SetupRootLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={buildStackHeaderOptions({ title: 'Setup' })} />
    <Stack.Screen name="suggested" options={buildStackHeaderOptions({ title: 'Suggested Tasks' })} />
    {Object.entries(steps).map(([name, title]) => (
      <Stack.Screen
        key={name}
        name={name}
        options={buildStackHeaderOptions({ title, backFallbackPath: guide })}
      />
    ))}
    {['setup-booking-settings', 'setup-booking-strategy'].map(name => (
      <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { opensFull: true })} />
    ))}
  </Stack>
)
