import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { appointmentsHeader } from './appointments-header'

/** The inbox, with a request or the details of an appointment over it. */
export const AppointmentsLayout = () => (
  <Stack>
    <Stack.Screen name="index" options={appointmentsHeader()} />
    <Stack.Screen name="appointment-details" options={sheet([0.85, 1])} />
    <Stack.Screen name="appointment-requests" options={{ animation: 'slide_from_right' }} />
  </Stack>
)
