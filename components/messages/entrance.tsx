import { type PropsWithChildren, useEffect, useEffectEvent } from 'react'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'

type Props = PropsWithChildren<{
  /** Its place in the list. The first cards appear one after the other. */
  place: number
  /** Cards that aren't new appear at once. */
  isNew: boolean
  onStart(): void
}>

/** Lets a card rise into place when it is first shown. */
export function Entrance({ place, isNew, onStart, children }: Props) {
  const progress = useSharedValue(isNew ? 0 : 1)
  const delay = 40 * Math.min(place, 10)

  // Called from the effect and not from `onLayout`, which keeps a browser's list from drawing further cards.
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
