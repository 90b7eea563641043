import { useFocusEffect } from 'expo-router'
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { refreshBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { eventEmitter } from '@/services/backend/events'
import { minutesOfDay } from '@/utils/dates'
import { LoadFailed } from '../../ui/load-failed'
import { Loading } from '../../ui/loading'
import { Pager, type PagerState } from './pager'
import type { DaysRead } from './use-days'

type Props = {
  pager: PagerState
  hourHeight: number
  header: ReactNode
  /** Stands still beside the pages while she swipes. */
  beside?: ReactNode
  /** What is known of the page that she sees. */
  read: DaysRead
  children(page: number): ReactNode
}

/** Pages of hours, which all scroll up and down together. */
export function HourGrid({ pager, hourHeight, header, beside, read, children }: Props) {
  const userId = useUserId()
  useFocusEffect(useCallback(() => void refreshBusinessHours(userId), [userId]))

  const scroller = useRef<ScrollView>(null)
  const [firstHour] = useState(() => Math.max(0, new Date().getHours() - 1))
  useLayoutEffect(() => {
    scroller.current?.scrollTo({ y: firstHour * hourHeight, animated: false })
  }, [firstHour, hourHeight])
  useEffect(() => {
    const listener = eventEmitter.addListener('scrollToAppointment', ({ time }) =>
      scroller.current?.scrollTo({ y: Math.max(0, (minutesOfDay(time) / 60) * hourHeight - 100) }),
    )
    return () => listener.remove()
  }, [hourHeight])

  return (
    <View style={styles.grid}>
      {header}
      {read.hasFailed && <LoadFailed onRetry={read.readAgain} />}
      <View style={styles.grid}>
        <ScrollView ref={scroller} showsVerticalScrollIndicator={false}>
          {/* An hour more than the day has, so that the tab bar hides none. */}
          <View style={[styles.pages, { height: 25 * hourHeight }]}>
            {beside}
            <Pager pager={pager}>{children}</Pager>
          </View>
        </ScrollView>
        {!read.isRead && !read.hasFailed && (
          <View style={styles.loading}>
            <Loading />
          </View>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  grid: { flex: 1, backgroundColor: Colors.background },
  pages: { flexDirection: 'row' },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
})
