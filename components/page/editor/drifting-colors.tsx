/*
 * Paints blurred circles that fade in and then wander and swell without end, in a strip 140 points
 * high. `DriftingColors` turns each entry of a fixed list into a place in the window,
 * `DriftingBlob` draws it as a radial gradient, and `useSwing` moves one number back and forth. A
 * circle has three such numbers, two offsets and a scale, with legs of different lengths, so they
 * fall out of step with one another.
 */
import { useEffect, useId } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'
import { Colors } from '@/constants/colors'

/** From its place of rest a value goes to the first number, and then back and forth between the two. */
type Swing = [first: number, second: number, legMs: number]

/**
 * `x` counts from the middle of the window and `y` from 60 points below the top of the strip.
 * `DriftingBlob` gets an `x` to which half the width has already been added.
 */
type Blob = {
  x: number
  y: number
  radius: number
  driftX: Swing
  driftY: Swing
  swell: Swing
  color: string
  opacity: number
  /** How far its edge is blurred to either side. */
  blur: number
  fadeMs: number
}

const { primary, primaryLight, primaryDark } = Colors

const blobs: Blob[] = [
  {
    x: -35,
    y: -20,
    radius: 24,
    driftX: [-35, 35, 6000],
    driftY: [-25, 25, 5000],
    swell: [1.05, 0.98, 4500],
    color: primary,
    opacity: 0.6,
    blur: 22,
    fadeMs: 300,
  },
  {
    x: 35,
    y: -15,
    radius: 26,
    driftX: [32, -32, 5500],
    driftY: [22, -22, 4800],
    swell: [1.06, 0.97, 4200],
    color: primary,
    opacity: 0.49,
    blur: 22,
    fadeMs: 320,
  },
  {
    x: -20,
    y: 25,
    radius: 22,
    driftX: [22, -22, 5200],
    driftY: [-15, 15, 4600],
    swell: [1.04, 0.99, 4000],
    color: primaryLight,
    opacity: 0.42,
    blur: 18,
    fadeMs: 350,
  },
  {
    x: 25,
    y: 22,
    radius: 20,
    driftX: [-28, 28, 5800],
    driftY: [16, -16, 5100],
    swell: [1.03, 0.98, 4400],
    color: primary,
    opacity: 0.36,
    blur: 18,
    fadeMs: 380,
  },
  {
    x: 0,
    y: -8,
    radius: 25,
    driftX: [30, -30, 4900],
    driftY: [20, -20, 4300],
    swell: [1.04, 0.98, 3800],
    color: primaryDark,
    opacity: 0.4,
    blur: 14,
    fadeMs: 400,
  },
  {
    x: -28,
    y: 12,
    radius: 19,
    driftX: [-24, 24, 5400],
    driftY: [14, -14, 4700],
    swell: [1.03, 0.99, 4100],
    color: primaryDark,
    opacity: 0.34,
    blur: 14,
    fadeMs: 420,
  },
  {
    x: 30,
    y: -12,
    radius: 23,
    driftX: [34, -34, 5600],
    driftY: [-24, 24, 4900],
    swell: [1.05, 0.97, 3900],
    color: primaryLight,
    opacity: 0.27,
    blur: 14,
    fadeMs: 440,
  },
]

/** Soft circles that move without end. */
export function DriftingColors() {
  const { width } = useWindowDimensions()
  return (
    <View style={[styles.canvas, { width }]}>
      {blobs.map((blob, index) => (
        <DriftingBlob key={index} {...blob} x={width / 2 + blob.x} />
      ))}
    </View>
  )
}

function DriftingBlob({ x, y, radius, driftX, driftY, swell, color, opacity, blur, fadeMs }: Blob) {
  // A gradient is found by its id, and in a browser ids count for the whole document, so each
  // circle needs its own.
  const id = useId()
  const offsetX = useSwing(0, driftX)
  const offsetY = useSwing(0, driftY)
  const scale = useSwing(1, swell)
  const shown = useSharedValue(0)
  useEffect(() => shown.set(withTiming(opacity, { duration: fadeMs })), [shown, opacity, fadeMs])
  // The shifts stand before the scale, so that swelling doesn't stretch the distance travelled.
  const motion = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateX: offsetX.get() }, { translateY: offsetY.get() }, { scale: scale.get() }],
  }))
  // Leaves room for the blurred edge. The first blob reaches 24 + 22 = 46, so in a window 400 wide
  // its left is 200 - 35 - 46 = 119 and its top 60 - 20 - 46 = -6. Full colour ends at 2 / 46,
  // half is left at 24 / 46 and none at the rim. `blur` must not exceed `radius`, or the first
  // stop would be negative.
  const reach = radius + blur
  return (
    <Animated.View style={[styles.blob, { left: x - reach, top: 60 + y - reach }, motion]}>
      <Svg width={2 * reach} height={2 * reach}>
        <Defs>
          <RadialGradient id={id}>
            <Stop offset={(radius - blur) / reach} stopColor={color} />
            <Stop offset={radius / reach} stopColor={color} stopOpacity={0.5} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={reach} cy={reach} r={reach} fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  )
}

/**
 * The effect depends on the three numbers and not on the array, so a new array with the same
 * numbers doesn't start the motion again.
 */
function useSwing(rest: number, [first, second, duration]: Swing): SharedValue<number> {
  const value = useSharedValue(rest)
  useEffect(() => {
    const leg = { duration, easing: Easing.inOut(Easing.ease) }
    // With `[-35, 35, 6000]` the value goes from 0 to -35 in 6 s, then to 35 in another 6 s and
    // back again. Here -1 means without end, and `true` turns every other run around, so there is
    // no jump.
    value.set(withSequence(withTiming(first, leg), withRepeat(withTiming(second, leg), -1, true)))
  }, [value, first, second, duration])
  return value
}

const styles = StyleSheet.create({
  canvas: { position: 'absolute', top: 0, left: 0, height: 140, pointerEvents: 'none' },
  blob: { position: 'absolute' },
})
