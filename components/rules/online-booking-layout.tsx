import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'

/** The rules for online booking, with the sheets for changing them. */
export const OnlineBookingLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={buildStackHeaderOptions({ title: 'Online Booking' })} />
    {['booking-details', 'booking-strategy-details'].map(name => (
      <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { opensFull: true })} />
    ))}
  </Stack>
)
