/*
 * Hands the username in the address to the QR code screen; of a list, the first entry counts.
 */
import { useLocalSearchParams } from 'expo-router'
import { QrCodeScreen } from '@/components/sharing/qr-code-screen'

export default function QrCodeRoute() {
  const { username } = useLocalSearchParams<{ username?: string | string[] }>()
  return <QrCodeScreen username={[username].flat()[0]} />
}
