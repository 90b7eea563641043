import { type PropsWithChildren, useEffect, useEffectEvent } from 'react'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'

type Props = PropsWithChildren<{
  /** Its place in the list: the first ones come in one after the other. */
  place: number
  /** Others stand there at once. */
  isNew: boolean
  onStart(): void
}>

/** A card that rises into its place when it first shows. */
export function Entrance({ place, isNew, onStart, children }: Props) {
  const progress = useSharedValue(isNew ? 0 : 1)
  const delay = 40 * Math.min(place, 10)

  // Not by its layout: in a browser the list would then draw no further cards.
  const start = useEffectEvent(onStart)

  useEffect(() => {
    start()
    const timing = { duration: 260, easing: Easing.out(Easing.cubic) }
    progress.set(withDelay(delay, withTiming(1, timing)))
  }, [progress, delay])

  const motion = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: 10 * (1 - progress.get()) }],
  }))

  return <Animated.View style={motion}>{children}</Animated.View>
}
