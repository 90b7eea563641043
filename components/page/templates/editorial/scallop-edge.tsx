import { StyleSheet } from 'react-native'
import Svg, { Path } from 'react-native-svg'

type Props = {
  /** "up" ends the card above a window, "down" begins the one below it. */
  direction: 'up' | 'down'
  scallopsColor: string
}

/** Seven half-discs that reach from the edge of a card into a window. */
export const ScallopEdge = ({ direction, scallopsColor }: Props) => (
  <Svg width="100%" height={28} viewBox="0 0 196 28" preserveAspectRatio="none" style={styles[direction]}>
    <Path d={createScallopedBorderPath(direction)} fill={scallopsColor} />
  </Svg>
)

function createScallopedBorderPath(direction: Props['direction']): string {
  const [edge, sweep] = direction === 'up' ? [0, 1] : [28, 0]
  return `M0 ${edge}H196V14${`a14 14 0 0 ${sweep} -28 0`.repeat(7)}Z`
}

// Each overlaps its card a little, or a fine line would show between them.
const styles = StyleSheet.create({
  up: { marginTop: -1 },
  down: { maxWidth: 384, alignSelf: 'center', marginBottom: -1 },
})
