/*
 * Draws one day as a column of hours with its visits on top, next to the labels of the hours. The
 * day is read once, and the same result feeds the labels, the column and the visits. The visits
 * are laid out first, so that those at the same time share the width, and are then placed
 * absolutely inside the column.
 */
import { StyleSheet, View } from 'react-native'
import { findOpenDay, minutesOfPeriod } from '@/utils/business-hours'
import { formatDay } from '@/utils/dates'
import { Appointment } from '../appointment'
import { type ColumnLook, DayColumn } from '../grid/day-column'
import { HourLabels } from '../grid/hour-labels'
import { computeOverlapLayout, isOutsideHours, placeOf, touchesHour, visitsOn } from '../grid/hours'
import { useDays } from '../grid/use-days'
import type { ScheduleViewProps } from '../schedule-view'

const labelWidth = 62
const margin = 8

/**
 * In minutes since midnight: 9:40 is 580 and becomes 540.
 */
const wholeHour = (minute: number) => Math.floor(minute / 60) * 60

const look: ColumnLook = {
  view: 'day',
  // Both ends are rounded down, so hours from 9:30 to 17:45 give 9:00 to 17:00. A day without
  // opening hours gets 9:00 to 17:00 as well.
  hoursForBlocks: open =>
    open ? { start: wholeHour(open.start), end: wholeHour(open.end) } : { start: 9 * 60, end: 17 * 60 },
}

type Props = { day: string; width: number; hourHeight: number } & Pick<
  ScheduleViewProps,
  'onAddAppointment' | 'onEditVacationBlock'
>

/** A whole day. Appointments at the same time are side by side. */
export function DayPage({ day, width, hourHeight, ...actions }: Props) {
  const read = useDays(day, 'day')
  const visits = visitsOn(day, read.appointments)
  const layout = computeOverlapLayout(visits)
  // On a screen 390 points wide, 320 remain for the visits.
  const columnWidth = width - labelWidth - margin
  const weekday = formatDay(day, 'EEEE')
  const breaks = findOpenDay(read.businessHours, weekday)?.breaks.map(minutesOfPeriod) ?? []
  return (
    <View style={styles.page}>
      <HourLabels
        view="day"
        width={labelWidth}
        hourHeight={hourHeight}
        toneOf={hour => {
          // Breaks are checked first, so an hour that touches one is strong even if it also counts
          // as outside the opening hours.
          if (breaks.some(one => touchesHour(one, hour))) return 'strong'
          return isOutsideHours(read.businessHours, weekday, hour) ? 'faint' : 'plain'
        }}
      />
      <DayColumn look={look} day={day} width={columnWidth} hourHeight={hourHeight} read={read} {...actions}>
        {visits.map(visit => {
          // The layout is keyed by the visit objects themselves, so it has to be computed from the
          // very list that is drawn here. In a column of 300 points shared by three, each visit is
          // 100 wide and column 2 starts at 200.
          const { column, totalColumns } = layout.get(visit) ?? { column: 0, totalColumns: 1 }
          const visitWidth = columnWidth / totalColumns
          return (
            <View
              key={visit.appointment.id}
              style={[
                styles.visit,
                placeOf(visit, hourHeight),
                { left: column * visitWidth, width: visitWidth },
              ]}
            >
              <Appointment
                variant="dayView"
                appointment={visit.appointment}
                duration={visit.end - visit.start}
              />
            </View>
          )
        })}
      </DayColumn>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flexDirection: 'row' },
  visit: { position: 'absolute', padding: 2 },
})
