import { canOpenURL, openURL } from 'expo-linking'
import { Platform } from 'react-native'
import { showAlert } from '@/platform/alert'
import { toDialled } from '@/utils/phone'

/** Opens the phone's messages app with a new text to this number. */
export async function openMessages(phone: string): Promise<void> {
  const address = `sms:${toDialled(phone)}`
  try {
    if (await canOpenURL(address)) await openURL(address)
    else showAlert('Error', 'SMS is not supported on this device')
  } catch {
    showAlert('Error', 'Could not open messages')
  }
}

/** Opens a finished text that she only has to send. Fails if the phone has no app for texts. */
export async function openNewText(phone: string, text: string): Promise<void> {
  const mark = Platform.OS === 'ios' ? '&' : '?'
  await openURL(`sms:${toDialled(phone)}${mark}body=${encodeURIComponent(text)}`)
}

/** Opens the phone app with this number; the call begins only when she says so. */
export const openPhone = (phone: string) =>
  openURL(`tel:${toDialled(phone)}`).catch(() => showAlert('Error', 'Could not open the phone'))

export const openMail = (email: string) =>
  openURL(`mailto:${encodeURIComponent(email).replace('%40', '@')}`).catch(() =>
    showAlert('Error', 'Could not open your email app'),
  )
