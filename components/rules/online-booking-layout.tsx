import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { sheet, sheetLayout } from '../ui/sheets/sheet-route'

/** The rules for online booking, with the sheets for changing them. */
export const OnlineBookingLayout = () => (
  <Stack
    screenLayout={sheetLayout}
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}
  >
    <Stack.Screen name="index" options={buildStackHeaderOptions({ title: 'Online Booking' })} />
    {['booking-details', 'booking-strategy-details'].map(name => (
      <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { opensFull: true })} />
    ))}
  </Stack>
)
