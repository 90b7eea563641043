/*
 * Draws sheets in a browser, where `sheet()` stores the detents in the screen's options and
 * `sheetLayout` wraps such a screen in a panel. One shared value, the panel's height, drives the
 * opening, the drag, the backdrop and the closing. Every way of closing first slides the height to
 * 0 and only then navigates back. While the sheet's screen has focus, what lies behind it is
 * inert, counted per element because sheets can stack.
 */
import { type NativeStackNavigationOptions, useIsFocused } from 'expo-router'
import { type PropsWithChildren, type ReactElement, useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { Backdrop } from '../layers/backdrop'
import { useTouchRest } from '../layers/use-touch-rest'
import { SheetGrabber } from './sheet-grabber'
import type { SheetLook } from './sheet-route'

/**
 * `sheetPanel` is an extra key beside the stack's own options. It carries the detents and the look
 * from `sheet()` to `sheetLayout`, and its absence means an ordinary screen.
 */
type SheetOptions = NativeStackNavigationOptions & { sheetPanel?: { detents: number[] } & SheetLook }

export const sheet = (detents: number[], look?: SheetLook): SheetOptions => ({
  presentation: 'transparentModal',
  headerShown: false,
  contentStyle: { backgroundColor: 'transparent' },
  sheetPanel: { detents, ...look },
})

/** Keeps the buttons at the end of a sheet's content in sight. React Native's types don't know this position. */
export const sheetFooter = { position: 'sticky', bottom: 0 } as unknown as ViewStyle

type Layout = {
  children: ReactElement
  options: SheetOptions
  navigation: { goBack(): void; canGoBack(): boolean; isFocused(): boolean }
}

/** Draws what the stack of a phone draws by itself: a panel that follows the finger from one detent to the next. */
export const sheetLayout = ({ children, options, navigation }: Layout) =>
  options.sheetPanel ? (
    <Panel {...options.sheetPanel} navigation={navigation}>
      {children}
    </Panel>
  ) : (
    children
  )

type PanelProps = PropsWithChildren<{ detents: number[]; navigation: Layout['navigation'] } & SheetLook>

const slideMs = 200

function Panel({
  detents,
  cornerRadius = 20,
  opensFull = false,
  isClear = false,
  hasGrabber = true,
  navigation,
  children,
}: PanelProps) {
  useTouchRest()
  const window = useWindowDimensions().height
  // With detents 0.5 and 1 in a window 800 high, this is 400, or 800 with `opensFull`. An empty
  // list counts as the full height.
  const first = (detents.at(opensFull ? -1 : 0) ?? 1) * window
  const height = useSharedValue(0)
  const panelMotion = useAnimatedStyle(() => ({ height: height.get() }))
  // For a first height of 400 in a window of 800, the usual backdrop is at half strength at 200
  // and full from 400 on. A clear one stays at 0 up to 400 and reaches half at 600.
  const backdropMotion = useAnimatedStyle(() => ({
    opacity: isClear
      ? Math.max(0, (height.get() - first) / (window - first))
      : Math.min(1, height.get() / first),
  }))
  // Slides the panel up from 0. It also runs when the window's height changes, which brings the
  // panel back to its opening height.
  useEffect(() => {
    height.set(withTiming(first, { duration: 250 }))
  }, [height, first])

  const leave = () => {
    // A reloaded sheet may have nothing beneath it.
    if (!navigation.canGoBack()) return openPath('/main/(tabs)/dashboard', { replace: true })
    navigation.goBack()
    // Unsaved changes may keep the screen open. In that case the panel slides back up.
    height.set(withDelay(100, withTiming(first, { duration: slideMs })))
  }
  const close = () => {
    height.set(
      withTiming(0, { duration: slideMs }, finished => {
        // `finished` is false if something else sets the height during the slide, such as a new
        // drag. The sheet then stays open.
        if (finished) scheduleOnRN(leave)
      }),
    )
  }

  const drag = Gesture.Pan()
    .onChange(({ changeY }) => height.set(Math.min(window, height.get() - changeY)))
    .onEnd(({ velocityY }) => {
      // Looks ahead to where a flick would carry the panel. Downward speed is positive, so 1000
      // points a second lowers the goal by 150.
      const goal = height.get() - velocityY * 0.15
      // With a first height of 400, a goal under 240 closes the sheet.
      if (goal < first * 0.6) {
        scheduleOnRN(close)
        return
      }
      const distance = (detent: number) => Math.abs(detent * window - goal)
      // With detents 0.5 and 1 of 800 and a goal of 580, the distances are 180 and 220, so it
      // settles at 400. On a tie the earlier detent wins.
      const nearest = detents.reduce((best, detent) => (distance(detent) < distance(best) ? detent : best))
      height.set(withTiming(nearest * window, { duration: slideMs }))
    })

  const layer = useRef<View>(null)
  const panel = useRef<View>(null)
  // An effect event sees the latest props, though the effect below adds it as a listener just
  // once.
  const closeOnEscape = useEffectEvent(({ key }: KeyboardEvent) => {
    // A menu or dialog above hears the same key, and closes first.
    const isTopmost = navigation.isFocused() && !document.querySelector('[aria-modal="true"]')
    if (key === 'Escape' && isTopmost) close()
  })
  // She may go to another tab while the sheet stays open in this one.
  const isFocused = useIsFocused()
  // Must stay above the next effect. Cleanups run in the same order, so the opener is no longer
  // inert because of this sheet when it gets the focus back. An inert element can't take it.
  useEffect(() => (isFocused ? cover(layer.current as unknown as Element) : undefined), [isFocused])
  useEffect(() => {
    const opener = document.activeElement
    // A field in the sheet may already have taken the focus, and moving it to the panel would
    // interrupt her typing.
    const isFocusInside = opener?.closest('[role="dialog"]') === (panel.current as unknown)
    if (!isFocusInside) panel.current?.focus()
    document.addEventListener('keyup', closeOnEscape, true)
    return () => {
      document.removeEventListener('keyup', closeOnEscape, true)
      if (opener instanceof HTMLElement) opener.focus()
    }
  }, [])

  return (
    <View ref={layer} style={styles.fill}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropMotion]}>
        <Backdrop onPress={close} />
      </Animated.View>
      <Animated.View
        style={[
          styles.panel,
          { borderTopLeftRadius: cornerRadius, borderTopRightRadius: cornerRadius },
          panelMotion,
        ]}
      >
        <View ref={panel} role="dialog" tabIndex={-1} style={[styles.fill, styles.quiet]}>
          <View style={styles.fill}>{children}</View>
          <GestureDetector gesture={drag}>
            <View style={styles.grabber}>{hasGrabber && <SheetGrabber />}</View>
          </GestureDetector>
        </View>
      </Animated.View>
    </View>
  )
}

/** How many open sheets lie over an element. */
const sheetsOver = new WeakMap<HTMLElement, number>()

/** Keeps the Tab key away from everything that lies behind a layer. Returns a function that undoes this. */
function cover(layer: Element): () => void {
  const behind: HTMLElement[] = []
  // Climbs from the layer to the root and collects the earlier siblings at each level. The layer's
  // own ancestors are left out, since inert would reach down to the sheet too.
  for (let part: Element | null = layer; part; part = part.parentElement) {
    for (let other = part.previousElementSibling; other; other = other.previousElementSibling) {
      if (other instanceof HTMLElement) behind.push(other)
    }
  }
  // Under two sheets an element counts 2. Closing one leaves 1, so it stays inert until the other
  // closes as well.
  const count = (change: 1 | -1) => {
    for (const element of behind) {
      const over = (sheetsOver.get(element) ?? 0) + change
      sheetsOver.set(element, over)
      element.inert = over > 0
    }
  }
  count(1)
  return () => count(-1)
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  quiet: { outlineWidth: 0, outlineStyle: 'solid' },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    overflow: 'hidden',
    backgroundColor: Colors.background,
    boxShadow: '0 0 16px rgba(0, 0, 0, 0.2)',
  },
  grabber: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 24,
  },
})
