import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { type LayoutChangeEvent, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { eventEmitter } from '@/actions/schedule-events'
import { minutesOfDay } from '@/utils/dates'
import { Pager, type PagerState } from './pager'

type Props = {
  pager: PagerState
  hourHeight: number
  /** Stays in place beside the pages while she swipes. */
  beside?: ReactNode
  children(page: number): ReactNode
}

/** Hours grow with the phone's text size, so that names still fit on short visits. */
export const useHourHeight = (height: number) => height * Math.max(1, useWindowDimensions().fontScale)

/** Pages of hours that scroll up and down together. The grid opens one hour before now. */
export function HourGrid({ pager, hourHeight, beside, children }: Props) {
  const scroller = useRef<ScrollView>(null)
  const [firstHour] = useState(() => Math.max(0, new Date().getHours() - 1))
  /** Where the window should begin, in points. */
  const place = useRef(0)
  useLayoutEffect(() => {
    place.current = firstHour * hourHeight
    scroller.current?.scrollTo({ y: place.current, animated: false })
  }, [firstHour, hourHeight])
  useEffect(() => {
    const listener = eventEmitter.addListener('scrollToAppointment', ({ time, animated }) => {
      place.current = Math.max(0, (minutesOfDay(time) / 60) * hourHeight - 100)
      scroller.current?.scrollTo({ y: place.current, animated })
    })
    return () => listener.remove()
  }, [hourHeight])
  // In a browser, nothing scrolls beneath a screen that was opened by its address.
  const isShown = useRef(false)
  const show = ({ nativeEvent }: LayoutChangeEvent) => {
    if (isShown.current || nativeEvent.layout.height === 0) return
    isShown.current = true
    scroller.current?.scrollTo({ y: place.current, animated: false })
  }

  return (
    <ScrollView ref={scroller} showsVerticalScrollIndicator={false} onLayout={show}>
      {/* One hour more than a day has, so that the tab bar never hides the last one. */}
      <View style={[styles.pages, { height: 25 * hourHeight }]}>
        {beside}
        <Pager pager={pager}>{children}</Pager>
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({ pages: { flexDirection: 'row' } })
