/*
 * Opens the sheet for a new appointment with the date and time that its address gives.
 */
import { useLocalSearchParams } from 'expo-router'
import { AppointmentAddScreen } from '@/components/booking/appointment-add-screen'

export default function AppointmentAddRoute() {
  // Both may be missing: the key is then 'undefined undefined', which is as stable as any other.
  const { initialDate, initialTime } = useLocalSearchParams<{ initialDate?: string; initialTime?: string }>()
  // Opened for another time, the sheet starts afresh.
  return (
    <AppointmentAddScreen
      key={`${initialDate} ${initialTime}`}
      initialDate={initialDate}
      initialTime={initialTime}
    />
  )
}
