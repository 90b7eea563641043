/*
 * Drops 22 coloured pieces down the screen once. Each piece's look and timing are computed from
 * its index instead of at random, so a new render gives the same pieces and doesn't disturb the
 * fall.
 */
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { Colors } from '@/constants/colors'

/**
 * pieceOf picks with index % 4, so a change in the number of colours has to be made there too.
 */
const colors = [Colors.primary, Colors.accent1, Colors.warning, Colors.success]

/** The look and the fall of one piece of confetti. */
function pieceOf(index: number, windowWidth: number) {
  // Six columns give rows 0 to 3, the last with four pieces. For index 7 at width 390: column 1,
  // row 1, jitter 91 % 24 = 19 and size 8. So left is 65 + 14 + 19 = 98, the delay 150 + 70 + 114
  // = 334 ms, the duration 2080 ms, the rotation 11 degrees and the drift 27.
  const column = index % 6
  const row = Math.floor(index / 6)
  const jitter = (13 * index) % 24
  const size = 6 + 2 * (index % 3)
  return {
    left: (Math.max(windowWidth, 320) / 6) * column + (index % 2 ? 14 : -10) + jitter,
    width: size,
    height: 1.4 * size,
    backgroundColor: colors[index % 4],
    delayMs: 150 * row + 70 * column + 6 * jitter,
    durationMs: 1800 + 280 * row,
    rotate: `${((23 * index) % 60) - 30}deg`,
    drift: ((index % 4) - 1.5) * 18,
  }
}

/** Falls once, on top of everything, without catching touches. */
export function Confetti() {
  const { width, height } = useWindowDimensions()
  // Another height would let it fall once more.
  const [depth] = useState(height)
  return (
    <View style={[styles.layer, { height }]}>
      {Array.from({ length: 22 }, (_, index) => {
        // What remains in look is plain style; the other four feed the animation. Filling both
        // ways hides a piece above the layer during its delay and keeps it transparent after
        // landing.
        const { delayMs, durationMs, rotate, drift, ...look } = pieceOf(index, width)
        return (
          <Animated.View
            key={index}
            style={[
              styles.piece,
              look,
              {
                animationName: {
                  '0%': { opacity: 0.9, transform: [{ translateX: 0 }, { translateY: -40 }, { rotate }] },
                  '100%': {
                    opacity: 0,
                    transform: [{ translateX: drift }, { translateY: depth + 40 }, { rotate }],
                  },
                },
                animationDelay: `${delayMs}ms`,
                animationDuration: `${durationMs}ms`,
                animationFillMode: 'both',
              },
            ]}
          />
        )
      })}
    </View>
  )
}

/**
 * The hidden overflow is what conceals pieces waiting above the top edge.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 84, left: 0, right: 0, overflow: 'hidden', pointerEvents: 'none' },
  piece: { position: 'absolute', top: -10, borderRadius: 3 },
})
