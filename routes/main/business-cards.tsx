/*
 * Hands the username in the address to the business cards.
 */
import { useLocalSearchParams } from 'expo-router'
import { BusinessCardsScreen } from '@/components/sharing/business-cards-screen'

export default function BusinessCardsRoute() {
  const { username } = useLocalSearchParams<{ username?: string | string[] }>()
  // The parameter may be a list: its first entry counts, and a missing one stays undefined.
  return <BusinessCardsScreen username={[username].flat()[0]} />
}
