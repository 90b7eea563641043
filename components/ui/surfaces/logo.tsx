import { StyleSheet, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { ThemedText } from '../text/themed-text'

/** The corner and the size of the square that `LogoShapes` fill. */
export const logoBox = { x: 96, y: 88, size: 332 }

/** The app's mark for drawings: an open ring and a petal, as in `assets/images/mark.svg`. */
export const LogoShapes = ({ color = Colors.primary }: { color?: string }) => (
  <>
    <Path
      d="M250 150a112 112 0 1 0 112 112"
      fill="none"
      stroke={color}
      strokeWidth={44}
      strokeLinecap="round"
    />
    <Path d="M284 228C274 152 320 108 400 112C404 192 360 238 284 228z" fill={color} />
  </>
)

export const Logo = ({ size, color }: { size: number; color?: string }) => (
  <Svg width={size} height={size} viewBox={`${logoBox.x} ${logoBox.y} ${logoBox.size} ${logoBox.size}`}>
    <LogoShapes color={color} />
  </Svg>
)

/** The mark with the app's name beside it. */
export const FullLogo = ({ width, height }: { width: number; height: number }) => (
  <View role="img" aria-label="Orvi" style={[styles.full, { width, height }]}>
    <Logo size={height * 0.75} />
    <ThemedText
      allowFontScaling={false}
      style={{ fontSize: height * 0.7, lineHeight: height, fontWeight: '700' }}
    >
      Orvi
    </ThemedText>
  </View>
)

const styles = StyleSheet.create({
  full: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
})
