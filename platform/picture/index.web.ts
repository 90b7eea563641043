import { captureRef } from 'react-native-view-shot'
import type { TakePicture } from './types'

/** Takes it of a copy that stands apart. Inside a turned view, such as a card that shows its back, words get reversed. */
export const takePicture: TakePicture = async view => {
  // In a browser, a view is its element.
  const element = view as unknown as HTMLElement
  const copy = element.cloneNode(true) as HTMLElement
  copy.ariaHidden = 'true'
  Object.assign(copy.style, {
    position: 'absolute',
    top: '0',
    left: '-10000px',
    width: `${element.offsetWidth}px`,
    height: `${element.offsetHeight}px`,
  })
  document.body.append(copy)
  try {
    return await captureRef({ current: copy }, { format: 'png', quality: 1, result: 'data-uri' })
  } finally {
    copy.remove()
  }
}
