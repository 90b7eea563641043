/*
 * Shows one day per page, with a header and an hour grid that follow the same pager. The pager
 * works with page numbers, and `dayPages` converts between them and dates in both directions. The
 * selected date comes from the parent and goes in as a page; a change of page goes back out as a
 * date through `onDateChange`. The day on show is read here for the loading state and the header,
 * while each `DayPage` reads its own day.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { isDayOpen } from '@/utils/business-hours'
import { dayPages } from '@/utils/calendar'
import { formatDateForDB, formatDay } from '@/utils/dates'
import { ThemedText } from '../../ui/text/themed-text'
import { HourGrid, useHourHeight } from '../grid/hour-grid'
import { PagerHeader, usePager } from '../grid/pager'
import { ReadState } from '../grid/read-state'
import { type DaysRead, useDays } from '../grid/use-days'
import type { ScheduleViewProps } from '../schedule-view'
import { DayPage } from './day-page'

/** One day at a time. She swipes to the days before and after. */
export function DayView(props: ScheduleViewProps) {
  const { width } = useWindowDimensions()
  const hourHeight = useHourHeight(102)
  const pager = usePager({
    page: dayPages.of(props.selectedDate),
    reach: 30,
    width,
    // Only reports the new day. The selected date belongs to the parent, which has to pass it back
    // in for the two to agree.
    onPageChange: page => props.onDateChange(dayPages.start(page)),
  })
  // Follows the page the pager shows rather than the selected date. The headers of neighbouring
  // days use the business hours from this read too, and each looks up its own weekday in them.
  const read = useDays(dayPages.start(pager.shown), 'day')
  // A width of exactly 500 still counts as small. Above it, the header grows from 56 to 67.2
  // points, and its texts and circle grow by the same factor.
  const scale = width > 500 ? 1.2 : 1
  return (
    <ReadState
      read={read}
      header={
        <PagerHeader pager={pager} style={[styles.header, { height: 56 * scale }]}>
          {page => <DayHeader day={dayPages.start(page)} businessHours={read.businessHours} scale={scale} />}
        </PagerHeader>
      }
    >
      <HourGrid pager={pager} hourHeight={hourHeight}>
        {page => (
          <DayPage
            day={dayPages.start(page)}
            width={width}
            hourHeight={hourHeight}
            onAddAppointment={props.onAddAppointment}
            onEditVacationBlock={props.onEditVacationBlock}
          />
        )}
      </HourGrid>
    </ReadState>
  )
}

/** How much a phone may enlarge the texts of the header before they outgrow it. */
const largestText = 1.4

type DayHeaderProps = { day: string; scale: number } & Pick<DaysRead, 'businessHours'>

function DayHeader({ day, businessHours, scale }: DayHeaderProps) {
  // Today comes from `useMinute` rather than from a date taken once, so the mark follows the time
  // which that hook gives.
  const isToday = day === formatDateForDB(useMinute())
  const weekday = formatDay(day, 'EEEE')
  // The circle and the header have fixed heights, so the enlargement of texts has to be capped. At
  // scale 1 and the cap of 1.4, the number needs 26 × 1.4 = 36.4 of the circle's 40 points, and
  // the two lines beside it need (20 + 16) × 1.4 = 50.4 of the header's 56. Larger line heights or
  // a higher cap must still fit these.
  const size = 40 * scale
  return (
    <View role="heading" aria-label={formatDay(day, 'EEEE, MMMM d')} style={styles.day}>
      <View
        style={[
          styles.circle,
          { width: size, height: size, borderRadius: size / 2 },
          isToday && styles.today,
        ]}
      >
        <ThemedText
          maxFontSizeMultiplier={largestText}
          color={isToday ? 'primary' : undefined}
          weight="700"
          style={{ fontSize: 20 * scale, lineHeight: 26 * scale }}
        >
          {formatDay(day, 'd')}
        </ThemedText>
      </View>
      <View>
        <ThemedText
          maxFontSizeMultiplier={largestText}
          type="defaultSemiBold"
          style={{ fontSize: 15 * scale, lineHeight: 20 * scale }}
        >
          {weekday}
        </ThemedText>
        {!isDayOpen(businessHours, weekday) && (
          <ThemedText
            maxFontSizeMultiplier={largestText}
            color="textSecondary"
            style={{ fontSize: 12 * scale, lineHeight: 16 * scale }}
          >
            Day off
          </ThemedText>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: 1, borderColor: Colors.borderLight },
  day: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  circle: { alignItems: 'center', justifyContent: 'center' },
  today: { backgroundColor: Colors.textPrimary },
})
