import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { sheet, sheetLayout } from '../ui/sheets/sheet-route'
import { appointmentsHeader } from './appointments-header'

/** The inbox, with a request or the details of an appointment over it. */
export const AppointmentsLayout = () => (
  <Stack
    screenLayout={sheetLayout}
    screenOptions={{ headerShown: false, contentStyle: { backgroundColor: Colors.background } }}
  >
    <Stack.Screen name="index" options={appointmentsHeader()} />
    <Stack.Screen name="appointment-details" options={sheet([0.85, 1])} />
    <Stack.Screen name="appointment-requests" options={{ animation: 'slide_from_right' }} />
  </Stack>
)
