import type { NativeStackNavigationOptions } from 'expo-router'
import type { ReactElement } from 'react'
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native'
import { useTouchRest } from '../layers/use-touch-rest'
import { SheetGrabber } from './sheet-grabber'

export type SheetLook = {
  cornerRadius?: number
  /** Opens at the last of its heights. */
  opensFull?: boolean
  /**
   * Does so on a phone alone, where the lower end of a sheet is out of sight until it stands at its last height. For
   * sheets with buttons that stick to the bottom, with a search in the middle, or with a `useScrollingList`, which keeps
   * the form from lifting the sheet.
   */
  opensFullOnPhone?: boolean
  /**
   * The screen behind it only gets dark when she pulls the sheet higher than it opens. In a browser alone: a phone would
   * let touches through to a screen that isn't dark.
   */
  isClear?: boolean
  /** Shows the bar that tells her that she can drag it. */
  hasGrabber?: boolean
}

/** Shows a screen as a sheet that opens at the first of the `detents`, each a share of the window's height. */
export function sheet(
  detents: number[],
  { cornerRadius = 20, opensFull = false, opensFullOnPhone = false, hasGrabber = true }: SheetLook = {},
): NativeStackNavigationOptions {
  return {
    presentation: 'formSheet',
    headerShown: false,
    sheetAllowedDetents: detents,
    sheetGrabberVisible: hasGrabber,
    sheetCornerRadius: cornerRadius,
    ...((opensFull || opensFullOnPhone) && {
      sheetInitialDetentIndex: 'last',
      sheetExpandsWhenScrolledToEdge: false,
    }),
  }
}

/**
 * For the buttons at the end of a sheet's content. A phone lays out a sheet at its greatest height, so buttons that
 * stick to the bottom would be out of sight at first.
 */
export const sheetFooter: ViewStyle = {}

type Layout = { children: ReactElement; options: NativeStackNavigationOptions }

/** On a phone, the stack draws the sheet itself. */
export const sheetLayout = ({ children, options }: Layout) => (
  <>
    {children}
    {options.presentation === 'formSheet' && <SheetExtras hasGrabber={options.sheetGrabberVisible} />}
  </>
)

function SheetExtras({ hasGrabber = false }) {
  useTouchRest()
  // Android draws no grabber by itself.
  if (!hasGrabber || Platform.OS !== 'android') return null
  return (
    <View style={styles.grabber}>
      <SheetGrabber />
    </View>
  )
}

const styles = StyleSheet.create({
  grabber: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
})
