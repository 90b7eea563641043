import { requestCameraPermissionsAsync } from 'expo-image-picker'
import { openAuthSessionAsync } from 'expo-web-browser'
import { useEffect } from 'react'
import { WebPage } from '../web-page'
import type { StripePagesApi } from './types'

export const EmbeddedPage: StripePagesApi['EmbeddedPage'] = page => {
  // She can photograph her documents here, but Android offers the camera only to an app that has it already.
  useEffect(() => void requestCameraPermissionsAsync().catch(() => {}), [])
  return <WebPage title="Stripe" {...page} />
}

export const openPage: StripePagesApi['openPage'] = async (findAddress, returnAddress) => {
  const address = await findAddress()
  if (!address) return 'closed'
  const { type } = await openAuthSessionAsync(address, returnAddress)
  if (type === 'success') return 'returned'
  return type === 'cancel' ? 'cancelled' : 'closed'
}
