import { StyleSheet, View } from 'react-native'

/** The ground of a button or swatch over the dimmed photo. */
export const Glass = ({ isSelected, borderRadius }: { isSelected: boolean; borderRadius: number }) => (
  <View style={[styles.glass, { borderRadius }, isSelected && styles.selected]} />
)

const styles = StyleSheet.create({
  glass: { ...StyleSheet.absoluteFill, pointerEvents: 'none', backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  selected: {
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
})
