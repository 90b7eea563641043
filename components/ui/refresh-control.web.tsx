/*
 * Turns a downward drag at the top of a scroll view into a refresh. The touch start records where
 * the finger is, moves turn its distance into the height of a spinner row, and the end calls
 * `onRefresh` if that height reached the threshold. While `refreshing` is true, the row keeps the
 * threshold's height.
 */
import { type PropsWithChildren, useEffect, useRef, useState } from 'react'
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native'
import { Colors } from '@/constants/colors'

const threshold = 50

/** Pull to refresh in a browser, by touch. The scroll view hands itself over as the child. */
export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
  children,
  style,
}: PropsWithChildren<RefreshControlProps>) {
  const box = useRef<View>(null)
  const start = useRef<number>(undefined)
  const [pulled, setPulled] = useState(0)
  const height = refreshing ? threshold : pulled

  // The spinner row comes first in the box, so the last element is the scroll view. Nothing may be
  // drawn after `children`.
  const scroller = () => (box.current as unknown as HTMLElement).lastElementChild as HTMLElement

  useEffect(() => {
    // Else the pull goes on to whatever scrolls around the list, or loads the whole page anew.
    scroller().style.overscrollBehaviorY = 'contain'
  }, [])

  const begin = ({ nativeEvent }: GestureResponderEvent) => {
    // Undefined makes `move` ignore the whole touch, so a list that is scrolled down just scrolls.
    start.current = scroller().scrollTop > 0 ? undefined : nativeEvent.touches[0]?.pageY
  }
  const move = ({ nativeEvent }: GestureResponderEvent) => {
    const y = nativeEvent.touches[0]?.pageY
    if (start.current === undefined || y === undefined) return
    // The row grows by half the finger's way, up to 80. A pull of 100 gives 50, just enough to
    // refresh.
    setPulled(Math.max(0, Math.min(80, (y - start.current) / 2)))
  }
  const end = () => {
    if (pulled >= threshold) onRefresh?.()
    start.current = undefined
    setPulled(0)
  }

  return (
    <View
      ref={box}
      style={style}
      onTouchStart={begin}
      onTouchMove={move}
      onTouchEnd={end}
      onTouchCancel={end}
    >
      <View style={[styles.room, { height, top: progressViewOffset, opacity: height / threshold }]}>
        {height > 0 && <ActivityIndicator color={Colors.primary} />}
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ room: { zIndex: 1, justifyContent: 'center', pointerEvents: 'none' } })
