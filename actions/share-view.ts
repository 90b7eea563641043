import type { View } from 'react-native'
import { takePicture } from '@/platform/picture'
import { share } from '@/platform/share'
import { logAppError } from '@/services/backend/log'
import { showToast } from './toast'

type Content = {
  title: string
  text?: string
  /** She wants to keep the picture instead of sending it. */
  isToSave?: boolean
  /** What she is told if it doesn't work. */
  failure: string
}

/** Lets her send a picture of a view, as in `takePicture`. */
export async function shareView(view: View, { failure, ...content }: Content): Promise<void> {
  try {
    const ending = await share({ ...content, picture: await takePicture(view) })
    if (ending === 'saved') showToast('Picture saved')
  } catch (error) {
    void logAppError(error, 'shareView', 'Sharing', null, { title: content.title })
    showToast(failure)
  }
}
