import { openBrowserAsync } from 'expo-web-browser'
import { settings } from '@/constants/settings'

/** Opens one of the two pages that she agrees to. A browser that doesn't open leaves her where she is. */
export async function openLegalPage(page: 'terms' | 'privacy-policy'): Promise<void> {
  await openBrowserAsync(`${settings.marketingSiteUrl}/${page}`).catch(() => {})
}
