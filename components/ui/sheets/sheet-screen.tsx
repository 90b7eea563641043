import type { ComponentProps, PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { SheetHeader } from './sheet-header'

/** A route that opens as a sheet: its header stays while what is under it scrolls. */
export const SheetScreen = ({
  children,
  ...header
}: PropsWithChildren<ComponentProps<typeof SheetHeader>>) => (
  <View style={styles.screen}>
    <SheetHeader {...header} />
    {children}
  </View>
)

/** Room for the bar by which the sheet is pulled. */
const grabberHeight = 12

const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: grabberHeight, backgroundColor: Colors.background },
})
