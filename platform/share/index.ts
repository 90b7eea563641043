import { Platform } from 'react-native'
import ShareSheet from 'react-native-share'
import type { Share } from './types'

export const share: Share['share'] = async ({ title, text, picture, isToSave }) => {
  const file = {
    url: picture,
    type: 'image/png',
    // An iPhone would take a name without its ending as it is.
    filename: Platform.OS === 'android' ? title : undefined,
    saveToFiles: isToSave,
    // Other apps can't read a picture that Android keeps outside the app's own folder.
    useInternalStorage: true,
  }
  const { success } = await ShareSheet.open({
    title,
    subject: title,
    message: text,
    failOnCancel: false,
    ...(picture && file),
  })
  return success ? 'shared' : 'dismissed'
}
