import { showAlert } from '../alert'
import type { Share } from './types'

/** Shows what would go out, and lets whoever tries the app choose how it ends. */
export const share: Share['share'] = ({ title, text }) =>
  new Promise((resolve, reject) =>
    showAlert(title, text, [
      { text: 'Share', onPress: () => resolve('shared') },
      { text: 'Dismiss', style: 'cancel', onPress: () => resolve('dismissed') },
      {
        text: 'Fail',
        style: 'destructive',
        onPress: () => reject(new Error('The share sheet could not be opened.')),
      },
    ]),
  )
