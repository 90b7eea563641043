import { requestCameraPermissionsAsync } from 'expo-image-picker'
import { openAuthSessionAsync } from 'expo-web-browser'
import { useEffect } from 'react'
import { Platform, StyleSheet } from 'react-native'
import { KeyboardAvoidingView } from 'react-native-keyboard-controller'
import { WebPage } from '../web-page'
import type { StripePagesApi } from './types'

/** Before Android 10, no web page hears of the keyboard, which would cover whatever she types in its lower half. */
const pageIsCovered = Platform.OS === 'android' && Number(Platform.Version) < 29

export const EmbeddedPage: StripePagesApi['EmbeddedPage'] = page => {
  // She can photograph her documents here, but Android offers the camera only to an app that has it already.
  useEffect(() => void requestCameraPermissionsAsync().catch(() => {}), [])
  return (
    <KeyboardAvoidingView enabled={pageIsCovered} automaticOffset behavior="padding" style={styles.page}>
      <WebPage title="Stripe" {...page} />
    </KeyboardAvoidingView>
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
