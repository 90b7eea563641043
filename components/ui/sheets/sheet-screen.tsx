import type { ComponentProps, PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { SheetHeader } from './sheet-header'

/**
 * The frame of a route that opens as a sheet. Its header stays while the content scrolls. Draw what scrolls from the
 * start and change only what is in it: a phone overlooks a list that comes later, so each drag would move the sheet.
 */
export const SheetScreen = ({
  children,
  ...header
}: PropsWithChildren<ComponentProps<typeof SheetHeader>>) => (
  <View style={styles.screen}>
    <SheetHeader {...header} />
    {children}
  </View>
)

/** Room for the bar that she drags the sheet by. */
const grabberHeight = 12

const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: grabberHeight, backgroundColor: Colors.background },
})
