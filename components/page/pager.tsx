import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

type Props = {
  pages: { key: string; content: ReactNode }[]
  /** The place of the page on show. It slides in when this changes, unless the pages themselves have changed. */
  page: number
  /** Another page has come to rest after a swipe. */
  onPageSelected(page: number): void
  /** Follows every movement: 1.5 is half-way between the second and the third page. */
  position: SharedValue<number>
}

/** Longer than a busy phone needs to begin a slide. */
const stoppedMs = 500

/** Pages side by side, to swipe through. */
export function Pager({ pages, page, onPageSelected, position }: Props) {
  const scroller = useAnimatedRef<Animated.ScrollView>()
  /** In a browser it has none while another screen covers it. */
  const [measured, setMeasured] = useState(0)
  const [width, setWidth] = useState(0)
  if (measured > 0 && measured !== width) setWidth(measured)
  /** The page that it slides to by itself. Those on the way there aren't selected. */
  const goal = useSharedValue<number | null>(null)
  const resting = useRef(page)
  /** Where a phone begins. Whenever this changed, it would jump there instead of sliding. */
  const [start] = useState(page)
  const keys = pages.map(({ key }) => key).join()
  const laidOut = useRef('')

  useLayoutEffect(() => {
    if (measured === 0) {
      laidOut.current = ''
      return
    }
    const layout = `${width} ${keys}`
    const animated = laidOut.current === layout
    if (animated && resting.current === page) return
    laidOut.current = layout
    resting.current = page
    const wasSliding = Platform.OS === 'web' && goal.get() !== null
    goal.set(page)
    scroller.current?.scrollTo({ x: page * width, animated })
    if (animated) return
    position.set(page)
    // A browser still adds a part of the way that it was sliding, and a busy one does so late.
    const corrections = [100, 400].map(ms =>
      setTimeout(() => {
        if (wasSliding) scroller.current?.scrollTo({ x: page * width, animated: false })
        // A mouse wheel or a keyboard may move it next, without a touch.
        goal.set(null)
      }, ms),
    )
    return () => corrections.forEach(clearTimeout)
  }, [scroller, measured, width, keys, page, goal, position])

  const rest = (place: number) => {
    if (resting.current === place) return
    resting.current = place
    onPageSelected(place)
  }
  /** A swipe may have begun before the slide that it stops. Then the page isn't going anywhere any more. */
  const restIfStopped = (place: number) => {
    setTimeout(() => {
      if (Math.abs(position.get() - place) >= 0.01) return
      goal.set(null)
      rest(place)
    }, stoppedMs)
  }
  const follow = useAnimatedScrollHandler(({ contentOffset, layoutMeasurement }) => {
    // The last event of a swipe may come once the browser has covered the page, and before `measured` tells.
    if (measured === 0 || layoutMeasurement.width === 0) return
    const place = contentOffset.x / width
    position.set(place)
    const nearest = Math.round(place)
    const isResting = Math.abs(place - nearest) < 0.01
    if (!isResting) return
    if (goal.get() !== null && goal.get() !== nearest) {
      scheduleOnRN(restIfStopped, nearest)
      return
    }
    goal.set(null)
    scheduleOnRN(rest, nearest)
  })

  return (
    <View style={styles.pager} onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)}>
      {width > 0 && (
        <Animated.ScrollView
          ref={scroller}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          // A browser ignores this and is moved by the effect above, before it draws.
          contentOffset={{ x: start * width, y: 0 }}
          scrollEventThrottle={16}
          onScroll={follow}
          onTouchStart={() => goal.set(null)}
        >
          {pages.map(({ key, content }, place) => (
            <View key={key} aria-hidden={place !== page} style={[styles.page, { width }]}>
              {content}
            </View>
          ))}
        </Animated.ScrollView>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  // A browser puts each page into a box of its own, and would let it grow beyond that.
  page: { flexShrink: 1 },
})
