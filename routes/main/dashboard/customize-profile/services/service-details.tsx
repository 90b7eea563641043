/*
 * Opens the details of the service in the address. The id '12' becomes 12, and a missing one NaN.
 */
import { useLocalSearchParams } from 'expo-router'
import { ServiceDetailsScreen } from '@/components/menu/forms/service-details'

export default function ServiceDetailsRoute() {
  const { serviceId } = useLocalSearchParams<{ serviceId?: string }>()
  return <ServiceDetailsScreen serviceId={Number.parseInt(String(serviceId), 10)} />
}
