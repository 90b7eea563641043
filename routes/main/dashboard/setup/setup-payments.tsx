/*
 * Opens the setup of payments, which starts at the identity only if `startAt` is exactly
 * 'identity'.
 */
import { useLocalSearchParams } from 'expo-router'
import { SetupPayments } from '@/components/setup/payments/setup-payments'

export default function SetupPaymentsRoute() {
  const { startAt } = useLocalSearchParams<{ startAt?: string }>()
  return <SetupPayments startsAtIdentity={startAt === 'identity'} />
}
