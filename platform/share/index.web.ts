/*
 * Stands in for the share sheet in a browser: an alert shows the content, and the button she
 * presses settles the promise as shared, dismissed or failed.
 */
import { askInAlert } from '../alert/index.web'
import type { Share } from './types'

/** Shows what would go out, and lets whoever tries the app choose how it ends. */
export const share: Share['share'] = ({ title, text, picture, isToSave }) =>
  new Promise((resolve, reject) =>
    askInAlert({
      title,
      message: text,
      picture,
      buttons: [
        {
          text: isToSave ? 'Save' : 'Share',
          onPress: () => {
            if (picture && isToSave) download(picture, `${title}.png`)
            resolve('shared')
          },
        },
        { text: 'Dismiss', style: 'cancel', onPress: () => resolve('dismissed') },
        {
          text: 'Fail',
          style: 'destructive',
          onPress: () => reject(new Error('The share sheet could not be opened.')),
        },
      ],
    }),
  )

/**
 * The link needs no place in the page. Its `download` attribute makes the browser save the picture
 * under `name` instead of opening it.
 */
const download = (href: string, name: string) =>
  Object.assign(document.createElement('a'), { href, download: name }).click()
