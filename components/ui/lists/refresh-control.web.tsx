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

/** A finger that rests this long before it moves is dragging something in the list. */
const dragMs = 150

/** Pull to refresh in a browser, by touch. The scroll view passes itself in as the child. */
export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
  children,
  style,
}: PropsWithChildren<RefreshControlProps>) {
  const box = useRef<View>(null)
  const start = useRef<{ y: number; at: number }>(undefined)
  const [pulled, setPulled] = useState(0)
  const height = refreshing ? threshold : pulled

  const scroller = () => (box.current as unknown as HTMLElement).lastElementChild as HTMLElement

  useEffect(() => {
    // Otherwise the pull would also scroll whatever is around the list, or reload the whole page.
    scroller().style.overscrollBehaviorY = 'contain'
  }, [])

  const begin = ({ nativeEvent: { touches }, timeStamp }: GestureResponderEvent) => {
    const y = touches[0]?.pageY
    start.current = y === undefined || scroller().scrollTop > 0 ? undefined : { y, at: timeStamp }
  }
  const move = ({ nativeEvent: { touches }, timeStamp }: GestureResponderEvent) => {
    const y = touches[0]?.pageY
    if (start.current === undefined || y === undefined) return
    if (pulled === 0 && timeStamp - start.current.at > dragMs) start.current = undefined
    else setPulled(Math.max(0, Math.min(80, (y - start.current.y) / 2)))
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
