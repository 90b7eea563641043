import { Share } from 'react-native'
import type { Share as ShareApi } from './types'

export const share: ShareApi['share'] = async ({ title, text }) => {
  // Android never says whether she has chosen an app, so there it always counts as shared.
  const { action } = await Share.share({ title, message: text }, { dialogTitle: title, subject: title })
  return action === Share.dismissedAction ? 'dismissed' : 'shared'
}
