import { Linking } from 'react-native'
import { toAddress } from '@/utils/typed-link'

/** Opens an address as somebody has typed it, in a browser beside this page. If it leads nowhere, nothing happens. */
export async function openTypedLink(typed: string | null | undefined): Promise<void> {
  const address = toAddress(typed)
  if (address) await Linking.openURL(address).catch(() => {})
}
