/*
 * Shows a web page in a native web view and tells when it leads back to the app. An address with
 * the app's own scheme is looked for both before a page loads and whenever the navigation state
 * changes, so one return may call `onReturn` twice.
 */
import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { settings } from '@/constants/settings'
import type { WebPageType } from './types'

/**
 * Only the address is put into lower case, so `settings.urlScheme` has to be in lower case
 * already.
 */
const leadsToApp = (address: string) => address.toLowerCase().startsWith(`${settings.urlScheme}:`)

const still = {
  scrollEnabled: false,
  showsVerticalScrollIndicator: false,
  showsHorizontalScrollIndicator: false,
  // Android would still scroll the page.
  injectedJavaScript:
    "document.documentElement.style.overflow = document.body.style.overflow = 'hidden'; true",
  focusable: false,
  containerStyle: { pointerEvents: 'none' },
} as const

export const WebPage: WebPageType = ({ address, title, isStill = false, onLoad, onReturn }) => {
  // Addresses with any other scheme go straight to the system, and this view would never hear of them.
  const schemes = ['https://*', 'http://*', ...(onReturn ? [`${settings.urlScheme}:*`] : [])]
  return (
    <WebView
      {...(isStill && still)}
      aria-label={title}
      source={{ uri: address }}
      originWhitelist={schemes}
      onShouldStartLoadWithRequest={({ url }) => {
        // Without `onReturn`, every request that gets here may load.
        if (!onReturn || !leadsToApp(url)) return true
        onReturn()
        // The web view must not load an address of the app: it is a signal, not a page.
        return false
      }}
      onNavigationStateChange={({ url }) => leadsToApp(url) && onReturn?.()}
      onLoadEnd={onLoad}
      style={styles.page}
    />
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
