import { openURL } from 'expo-linking'
import { toAddress } from '@/utils/typed-link'

/** Opens an address as somebody has typed it. If it leads nowhere, nothing happens. */
export async function openTypedLink(typed: string | null | undefined): Promise<void> {
  const address = toAddress(typed)
  if (address) await openURL(address).catch(() => {})
}
