/*
 * Covers a break in the schedule with a pale, striped box and an optional line of text.
 */
import { StyleSheet, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { ThemedText } from '../../ui/text/themed-text'

type Props = { top: number; height: number; left: number; width: number; text?: string }

/**
 * The distance between the starts of two stripes, in points.
 */
const between = 6

/** The stripes over a break. Touches go through to the hour below. */
export function BreakOverlay({ top, height, left, width, text }: Props) {
  // Each stripe starts at the left edge and climbs as far as it goes right, so it arrives `width`
  // points higher. To reach the lower right corner, the starts must go on below the box: a box 60
  // high and 300 wide needs 360 / 6 = 60 stripes. What sticks out is clipped.
  const count = Math.ceil((height + width) / between)
  const stripes = Array.from({ length: count }, (_, n) => `M0 ${n * between}l${width} ${-width}`)
  return (
    <View style={[styles.overlay, { top, left, width, height: Math.max(12, height) }]}>
      <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Path d={stripes.join('')} stroke="rgba(100, 100, 100, 0.08)" strokeWidth={2} />
      </Svg>
      {text && (
        <ThemedText numberOfLines={1} type="caption" weight="700" style={styles.text}>
          {text}
        </ThemedText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    overflow: 'hidden',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: `${Colors.backgroundTertiary}F2`,
    pointerEvents: 'none',
  },
  text: { textAlign: 'center' },
})
