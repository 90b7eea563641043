import { Directory } from 'expo-file-system'
import { Platform } from 'react-native'
import ShareSheet from 'react-native-share'
import { isRecord } from '@/utils/records'
import type { Share } from './types'

export const share: Share['share'] = async ({ title, text, picture, isToSave }) => {
  if (picture && isToSave && Platform.OS === 'android') return saveToFolder(title, picture)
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

/** Android's share sheet only sends pictures, so she chooses the folder that keeps this one. */
async function saveToFolder(title: string, picture: string) {
  try {
    const folder = await Directory.pickDirectoryAsync()
    // The system adds the ending to the name.
    const file = folder.createFile(title, 'image/png')
    file.write(picture.slice(picture.indexOf(',') + 1), { encoding: 'base64' })
    return 'saved'
  } catch (error) {
    if (isRecord(error) && error.code === 'ERR_PICKER_CANCELLED') return 'dismissed'
    throw error
  }
}
