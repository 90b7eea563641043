import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { settings } from '@/constants/settings'
import type { WebPageType } from './types'

const leadsToApp = (address: string) => address.toLowerCase().startsWith(`${settings.urlScheme}:`)

export const WebPage: WebPageType = ({ address, title, onLoad, onReturn }) => {
  // Addresses with any other scheme go straight to the system, and this view would never hear of them.
  const schemes = ['https://*', 'http://*', ...(onReturn ? [`${settings.urlScheme}:*`] : [])]
  return (
    <WebView
      aria-label={title}
      source={{ uri: address }}
      originWhitelist={schemes}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!onReturn || !leadsToApp(url)) return true
        onReturn()
        return false
      }}
      onNavigationStateChange={({ url }) => leadsToApp(url) && onReturn?.()}
      onLoadEnd={onLoad}
      style={styles.page}
    />
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
