import { StyleSheet, View } from 'react-native'

/** The bar at the top of a sheet that shows it can be dragged. */
export const SheetGrabber = () => <View style={styles.bar} />

const styles = StyleSheet.create({
  bar: {
    alignSelf: 'center',
    width: 36,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: '#E0E0E0',
    pointerEvents: 'none',
  },
})
