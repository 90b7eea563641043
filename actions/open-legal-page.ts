import { openBrowserAsync } from 'expo-web-browser'
import { settings } from '@/constants/settings'

/** Opens the terms or the privacy policy. If no browser opens, she simply stays where she is. */
export async function openLegalPage(page: 'terms' | 'privacy-policy'): Promise<void> {
  await openBrowserAsync(`${settings.marketingSiteUrl}/${page}`).catch(() => {})
}
