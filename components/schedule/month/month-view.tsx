/*
 * Draws the schedule month by month in a pager and hands ReadState the days of the month that the
 * pager shows. The selected day decides the page; turning the page reports a day of the new month
 * through onMonthChange, which Schedule stores as the selected day. Pages are drawn only once the
 * layout has given them a height above zero.
 */
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { tabBarHeight } from '@/constants/layout'
import { dayOnPage, monthPages } from '@/utils/calendar'
import { formatDateForDB } from '@/utils/dates'
import { ThemedText } from '../../ui/text/themed-text'
import { Pager, usePager } from '../grid/pager'
import { ReadState } from '../grid/read-state'
import { useDays } from '../grid/use-days'
import type { ScheduleViewProps } from '../schedule-view'
import { MonthPage } from './month-page'

/** One month at a time, in whole weeks. Pressing a day opens it. */
export function MonthView({
  selectedDate,
  onDateChange,
  onMonthChange,
  setCurrentView,
  onEditVacationBlock,
}: ScheduleViewProps) {
  const { width } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  // Zero until the first layout, which sets what is left above the tab bar and the bottom inset:
  // 800 high, with a bar of 50 and an inset of 34, leaves 716.
  const [height, setHeight] = useState(0)
  const pager = usePager({
    page: monthPages.of(selectedDate),
    reach: 12,
    width,
    onPageChange: page => onMonthChange(dayOnPage(monthPages, page, formatDateForDB(new Date()))),
  })
  // Without a name it would be a new function at each turn, which would draw all pages again.
  const drawPage = (page: number) => (
    <MonthPage
      month={monthPages.start(page)}
      height={height}
      onOpenDay={day => {
        // Schedule keeps the day and the view together: the first call sets the day and leaves the
        // view, the second sets the view and keeps that day.
        onDateChange(day)
        setCurrentView('day')
      }}
      onEditVacationBlock={onEditVacationBlock}
    />
  )
  return (
    <ReadState
      read={useDays(monthPages.start(pager.shown), 'month')}
      header={
        <View style={styles.weekdays}>
          {[...'SMTWTFS'].map((letter, day) => (
            <ThemedText
              key={day}
              maxFontSizeMultiplier={1.2}
              type="caption"
              weight="500"
              style={styles.weekday}
            >
              {letter}
            </ThemedText>
          ))}
        </View>
      }
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height - tabBarHeight - bottom)}
    >
      {height > 0 && <Pager pager={pager}>{drawPage}</Pager>}
    </ReadState>
  )
}

const styles = StyleSheet.create({
  weekdays: { height: 30, flexDirection: 'row', alignItems: 'center' },
  weekday: { flex: 1, textAlign: 'center' },
})
