import { type ReactElement, useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { touches } from '@/platform/touches'
import type { ProfileLink } from '@/services/page/links'
import { playLightImpact } from '../ui/motion/haptics'
import { calculateSectionsPreviewScale } from './editor/preview-sizes'

type Props = {
  links: ProfileLink[]
  renderLink(link: ProfileLink): ReactElement
  /** Points between two links. */
  gap?: number
  onReorder(ids: number[]): void
  /** For the link that she drags. */
  dragStyle?: ViewStyle
  /** How much larger it is then. */
  dragScale?: number
}

/** From the top of the list to the upper edge of each link, by its id. */
function placeRows(ids: number[], heights: Record<number, number>, gap: number): Record<number, number> {
  'worklet'
  const tops: Record<number, number> = {}
  let top = 0
  for (const id of ids) {
    tops[id] = top
    top += (heights[id] ?? 0) + gap
  }
  return tops
}

/**
 * Links that she can put in order while the editor shows her page beside its sections. Holding one for a moment picks it
 * up. The page is smaller than the screen then, so its points aren't those of the finger.
 */
export function DraggableLinks({
  links,
  gap = 0,
  onReorder,
  renderLink,
  dragStyle,
  dragScale = 1.02,
}: Props) {
  const { width, height } = useWindowDimensions()
  const scale = calculateSectionsPreviewScale(width, height)
  const ids = links.map(({ id }) => id)

  // The links stay as they were first drawn and are only moved about, so that none jumps when a new order arrives.
  const [drawn, setDrawn] = useState(ids)
  if (drawn.length !== ids.length || ids.some(id => !drawn.includes(id))) setDrawn(ids)

  const heights = useSharedValue<Record<number, number>>({})
  const order = useSharedValue(ids)
  const dragged = useSharedValue<{ id: number; top: number } | null>(null)
  const key = ids.join()
  useEffect(() => order.set(key.split(',').map(Number)), [key, order])

  const isDragging = useRef(false)
  useEffect(() => touches.scrollUnless(() => isDragging.current), [])
  const start = () => {
    isDragging.current = true
    playLightImpact()
  }
  const end = (reordered: number[]) => {
    isDragging.current = false
    if (reordered.join() !== key) onReorder(reordered)
  }

  return (
    <View style={{ gap }}>
      {drawn.map(id => {
        const link = links.find(link => link.id === id)
        return (
          link && (
            <Row
              key={id}
              {...{ id, drawn, gap, scale, heights, order, dragged, dragStyle, dragScale }}
              onStart={start}
              onEnd={end}
            >
              {renderLink(link)}
            </Row>
          )
        )
      })}
    </View>
  )
}

type RowProps = Required<Pick<Props, 'gap' | 'dragScale'>> &
  Pick<Props, 'dragStyle'> & {
    id: number
    drawn: number[]
    scale: number
    heights: SharedValue<Record<number, number>>
    order: SharedValue<number[]>
    dragged: SharedValue<{ id: number; top: number } | null>
    onStart(): void
    onEnd(order: number[]): void
    children: ReactElement
  }

function Row({
  id,
  drawn,
  gap,
  scale,
  heights,
  order,
  dragged,
  dragStyle,
  dragScale,
  onStart,
  onEnd,
  children,
}: RowProps) {
  const [isActive, setActive] = useState(false)
  const startTop = useSharedValue(0)

  const drag = Gesture.Pan()
    .activateAfterLongPress(200)
    // Otherwise a quick movement that is reported at just the usual distance counts as a drag in a browser.
    .minDistance(10_000)
    .onStart(() => {
      const top = placeRows(order.get(), heights.get(), gap)[id] ?? 0
      startTop.set(top)
      dragged.set({ id, top })
      scheduleOnRN(setActive, true)
      scheduleOnRN(onStart)
    })
    .onUpdate(({ translationY }) => {
      const top = startTop.get() + translationY / scale
      dragged.set({ id, top })
      const others = order.get().filter(other => other !== id)
      const tops = placeRows(others, heights.get(), gap)
      const above = others.filter(other => (tops[other] ?? 0) + ((heights.get()[other] ?? 0) + gap) / 2 < top)
      order.set([...above, id, ...others.slice(above.length)])
    })
    .onFinalize(() => {
      if (dragged.get()?.id !== id) return
      dragged.set(null)
      scheduleOnRN(setActive, false)
      scheduleOnRN(onEnd, order.get())
    })

  const motion = useAnimatedStyle(() => {
    const flow = placeRows(drawn, heights.get(), gap)[id] ?? 0
    const held = dragged.get()
    if (held?.id === id) return { transform: [{ translateY: held.top - flow }, { scale: dragScale }] }
    const offset = (placeRows(order.get(), heights.get(), gap)[id] ?? 0) - flow
    return { transform: [{ translateY: withTiming(offset, { duration: 200 }) }, { scale: withTiming(1) }] }
  })

  return (
    <GestureDetector gesture={drag} touchAction="manipulation">
      <Animated.View
        onLayout={({ nativeEvent: { layout } }) => {
          const { height } = layout
          // A phone tells the heights of all links at once, before any of them can be read again.
          heights.modify(known => {
            'worklet'
            return { ...known, [id]: height }
          })
        }}
        style={[isActive && [styles.lifted, dragStyle], motion]}
      >
        {children}
      </Animated.View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({ lifted: { zIndex: 1 } })
