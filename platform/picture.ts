import type { View } from 'react-native'
import { captureRef } from 'react-native-view-shot'

/**
 * Makes a PNG picture of a view, as large as it shows. Give the view `collapsable={false}`, or Android may merge it into
 * its parent. The answer is a data address that holds the whole picture.
 */
export const takePicture = (view: View): Promise<string> =>
  captureRef(view, { format: 'png', quality: 1, result: 'data-uri' })
