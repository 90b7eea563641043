import { memo, type ReactNode, useDeferredValue, useLayoutEffect, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

type Options = {
  page: number
  /** The number of pages on either side of the one she opened. */
  reach: number
  /** The width of a page, in points. */
  width: number
  /** Called when a page she has swiped to comes to rest. */
  onPageChange(page: number): void
}

export type PagerState = ReturnType<typeof usePager>

/**
 * The state of pages that she swipes through, shared with a header that slides along. Only pages within reach of a
 * swipe are drawn.
 */
export function usePager({ page, reach, width, onPageChange }: Options) {
  const [{ asked, shown, first }, setPlace] = useState({ asked: page, shown: page, first: page - reach })
  if (page !== asked) {
    const isNear = first <= page && page <= first + 2 * reach
    setPlace({ asked: page, shown: page, first: isNear ? first : page - reach })
  }
  /** The page at the left edge. It has fractions while she swipes. */
  const position = useSharedValue(shown)
  // Draw the page itself first, and its neighbours when there is time.
  const settled = useDeferredValue<number | null>(shown, null)
  return {
    pages: Array.from({ length: 2 * reach + 1 }, (_, index) => first + index),
    isDrawn: (one: number) => one === shown || (settled !== null && Math.abs(one - settled) <= 1),
    shown,
    first,
    width,
    position,
    turnTo(next: number) {
      setPlace(now => ({ ...now, shown: next }))
      onPageChange(next)
    },
  }
}

type Props = {
  pager: PagerState
  style?: StyleProp<ViewStyle>
  children(page: number): ReactNode
}

/** Hides the other pages from screen readers and, in a browser, from the Tab key, which would scroll to them. */
const outOfReach = { 'aria-hidden': true, inert: true }

/** Memoised, so that turning to a page doesn't redraw the others. A full week takes a while to draw. */
const Page = memo(function Page({ page, children }: { page: number } & Pick<Props, 'children'>) {
  return children(page)
})

export function Pager({ pager, style, children }: Props) {
  const { pages, isDrawn, shown, first, width, position, turnTo } = pager
  const scroller = useRef<Animated.ScrollView>(null)
  const rest = useRef({ page: Number.NaN, width })

  useLayoutEffect(() => {
    // She swiped to this page herself, and may already be swiping on.
    if (rest.current.page === shown && rest.current.width === width) return
    rest.current = { page: shown, width }
    position.set(shown)
    scroller.current?.scrollTo({ x: (shown - first) * width, animated: false })
  }, [shown, first, width, position])

  // In a browser, nothing scrolls beneath a screen that was opened by its address.
  const keepPlace = () =>
    scroller.current?.scrollTo({ x: (rest.current.page - first) * width, animated: false })

  const comeToRest = (page: number) => {
    if (rest.current.page === page) return
    rest.current.page = page
    turnTo(page)
  }
  const onScroll = useAnimatedScrollHandler(({ contentOffset, layoutMeasurement }) => {
    const now = first + contentOffset.x / layoutMeasurement.width
    position.set(now)
    const nearest = Math.round(now)
    if (Math.abs(now - nearest) < 0.01) scheduleOnRN(comeToRest, nearest)
  })

  return (
    <Animated.ScrollView
      // Jumping far away starts a new row of pages.
      key={first}
      ref={scroller}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={onScroll}
      onLayout={keepPlace}
      style={style}
    >
      {pages.map(page => (
        <View key={page} {...(page !== shown && outOfReach)} style={{ width }}>
          {isDrawn(page) && <Page page={page}>{children}</Page>}
        </View>
      ))}
    </Animated.ScrollView>
  )
}

export function PagerHeader({ pager, style, children }: Props) {
  const { pages, isDrawn, shown, first, width, position } = pager
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: (first - position.get()) * width }] }))
  return (
    <View style={[styles.header, style]}>
      <Animated.View style={[StyleSheet.absoluteFill, slide]}>
        {pages.filter(isDrawn).map(page => (
          <View
            key={page}
            {...(page !== shown && outOfReach)}
            style={[styles.headerPage, { left: (page - first) * width, width }]}
          >
            <Page page={page}>{children}</Page>
          </View>
        ))}
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  header: { overflow: 'hidden' },
  headerPage: { position: 'absolute', top: 0, bottom: 0 },
})
