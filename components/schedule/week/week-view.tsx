/*
 * Shows the schedule as pages of seven day columns, with a row of day headings above an hour grid.
 * One pager drives both: the header and the grid each get a page number and turn it into the
 * Sunday it starts on, so they show the same week. The parent owns the selected date and hears of
 * a new one when the page changes or a heading is pressed. Pressing a heading also switches the
 * view to that day.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { dayOnPage, weekOf, weekPages } from '@/utils/calendar'
import { formatDateForDB, formatDay } from '@/utils/dates'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { HourGrid, useHourHeight } from '../grid/hour-grid'
import { HourLabels } from '../grid/hour-labels'
import { PagerHeader, usePager } from '../grid/pager'
import { ReadState } from '../grid/read-state'
import { useDays } from '../grid/use-days'
import type { ScheduleViewProps } from '../schedule-view'
import { WeekPage } from './week-page'

const labelWidth = 50

/** One week at a time, from Sunday to Saturday. */
export function WeekView(props: ScheduleViewProps) {
  // The pages get what is left beside the hour labels, so seven columns share this width and not
  // that of the whole window.
  const width = useWindowDimensions().width - labelWidth
  const hourHeight = useHourHeight(120)
  // Rounded down so that seven columns never exceed the page: a window of 390 leaves 340, and 340
  // / 7 gives 48, so the columns take 336 and 4 stay empty.
  const columnWidth = Math.floor(width / 7)
  // The pager counts in pages and the parent in days. The selected date becomes a page on the way
  // in, and a page becomes a day again on the way out.
  const pager = usePager({
    page: weekPages.of(props.selectedDate),
    reach: 12,
    width,
    onPageChange: page => props.onDateChange(dayOnPage(weekPages, page, formatDateForDB(new Date()))),
  })
  const openDay = (day: string) => {
    props.onDateChange(day)
    props.setCurrentView('day')
  }
  return (
    <ReadState
      read={useDays(weekPages.start(pager.shown), 'week')}
      header={
        <View style={styles.header}>
          <PagerHeader pager={pager} style={styles.days}>
            {page => (
              <View style={styles.week}>
                {weekOf(weekPages.start(page)).map(day => (
                  <DateHeader key={day} day={day} width={columnWidth} onPress={() => openDay(day)} />
                ))}
              </View>
            )}
          </PagerHeader>
        </View>
      }
    >
      <HourGrid
        pager={pager}
        hourHeight={hourHeight}
        beside={<HourLabels view="week" width={labelWidth} hourHeight={hourHeight} />}
      >
        {page => (
          <WeekPage
            sunday={weekPages.start(page)}
            columnWidth={columnWidth}
            hourHeight={hourHeight}
            onAddAppointment={props.onAddAppointment}
            onEditVacationBlock={props.onEditVacationBlock}
          />
        )}
      </HourGrid>
    </ReadState>
  )
}

/** The heading of a day. Pressing it opens the day. */
function DateHeader({ day, width, onPress }: { day: string; width: number; onPress(): void }) {
  // Both sides must be strings as formatDateForDB writes them. The time of day then plays no part
  // in the comparison.
  const isToday = day === formatDateForDB(useMinute())
  return (
    <Pressable label={formatDay(day, 'EEEE, MMMM d')} onPress={onPress} style={[styles.day, { width }]}>
      <ThemedText
        maxFontSizeMultiplier={1.2}
        type="caption"
        color={isToday ? 'textPrimary' : undefined}
        weight={isToday ? '700' : '500'}
        style={styles.letter}
      >
        {formatDay(day, 'EEEEE')}
      </ThemedText>
      <View style={[styles.circle, isToday && styles.today]}>
        <ThemedText
          maxFontSizeMultiplier={1.2}
          type="label"
          color={isToday ? 'background' : undefined}
          weight="500"
        >
          {formatDay(day, 'd')}
        </ThemedText>
      </View>
    </Pressable>
  )
}

/**
 * The header's left padding must equal the width of the hour labels, or the headings no longer
 * stand above their columns.
 */
const styles = StyleSheet.create({
  header: {
    zIndex: 1,
    height: 50,
    paddingLeft: labelWidth,
    borderBottomWidth: 1,
    borderColor: Colors.borderLight,
    backgroundColor: Colors.background,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.06)',
  },
  days: { flex: 1 },
  week: { flexDirection: 'row' },
  day: { alignItems: 'center' },
  letter: { lineHeight: 14 },
  circle: {
    width: 32,
    height: 32,
    marginTop: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  today: { backgroundColor: Colors.textPrimary },
})
