/*
 * Opens the setup of business hours for the day in the address; of a list, the first entry counts.
 */
import { useLocalSearchParams } from 'expo-router'
import { SetupBusinessHoursScreen } from '@/components/setup/setup-hours'

export default function SetupHoursRoute() {
  const { day } = useLocalSearchParams<{ day?: string | string[] }>()
  return <SetupBusinessHoursScreen day={[day].flat()[0]} />
}
