import type { View } from 'react-native'

/**
 * Makes a PNG picture of a view, as large as it shows and not turned with what is around it. Give the view
 * `collapsable={false}`, or Android may merge it into its parent. The answer is a data address that holds the whole
 * picture.
 */
export type TakePicture = (view: View) => Promise<string>
