/*
 * Hands the username in the address to the share screen; of a list, the first entry counts.
 */
import { useLocalSearchParams } from 'expo-router'
import { ShareScreen } from '@/components/sharing/share-screen'

export default function ShareRoute() {
  const { username } = useLocalSearchParams<{ username?: string | string[] }>()
  return <ShareScreen username={[username].flat()[0]} />
}
