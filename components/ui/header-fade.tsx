import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'

/** Veils what scrolls under a header, so that its title stays readable, and ends without an edge. */
export function HeaderFade() {
  return (
    <LinearGradient
      colors={['rgba(255, 255, 255, 1)', 'rgba(255, 255, 255, 0.95)', 'rgba(255, 255, 255, 0)']}
      locations={[0, 0.75, 1]}
      style={styles.fade}
    />
  )
}

const styles = StyleSheet.create({ fade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
