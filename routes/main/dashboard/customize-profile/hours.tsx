/*
 * Opens the business hours for the day in the address, which is handed on as text.
 */
import { useLocalSearchParams } from 'expo-router'
import { BusinessHoursScreen } from '@/components/rules/hours/business-hours'

export default function BusinessHoursRoute() {
  const { day } = useLocalSearchParams<{ day?: string | string[] }>()
  return <BusinessHoursScreen day={String(day)} />
}
