import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'

/** Fades what scrolls under a header, so that the title stays readable. `color` needs six hex digits. */
export const HeaderFade = ({ color = '#FFFFFF' }: { color?: string }) => (
  <LinearGradient colors={[color, `${color}F2`, `${color}00`]} locations={[0, 0.75, 1]} style={styles.fade} />
)

const styles = StyleSheet.create({ fade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
