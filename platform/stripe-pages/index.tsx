import { requestCameraPermissionsAsync } from 'expo-image-picker'
import { openAuthSessionAsync } from 'expo-web-browser'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { settings } from '@/constants/settings'
import type { StripePagesApi } from './types'

const leadsToApp = (address: string) => address.toLowerCase().startsWith(`${settings.urlScheme}:`)

export const EmbeddedPage: StripePagesApi['EmbeddedPage'] = ({ address, onLoad, onReturn }) => {
  // She can photograph her documents here, but Android offers the camera only to an app that has it already.
  useEffect(() => void requestCameraPermissionsAsync().catch(() => {}), [])
  return (
    <WebView
      source={{ uri: address }}
      // Addresses with any other scheme go straight to the system, and this view would never hear of them.
      originWhitelist={['https://*', 'http://*', `${settings.urlScheme}:*`]}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!leadsToApp(url)) return true
        onReturn()
        return false
      }}
      onNavigationStateChange={({ url }) => leadsToApp(url) && onReturn()}
      onLoadEnd={onLoad}
      style={styles.page}
    />
  )
}

export const openPage: StripePagesApi['openPage'] = async (findAddress, returnAddress) => {
  const address = await findAddress()
  if (!address) return 'closed'
  const { type } = await openAuthSessionAsync(address, returnAddress)
  if (type === 'success') return 'returned'
  return type === 'cancel' ? 'cancelled' : 'closed'
}

const styles = StyleSheet.create({ page: { flex: 1 } })
