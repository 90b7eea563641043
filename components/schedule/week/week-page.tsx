/*
 * Draws a week as seven columns and lays each day's visits over its column. The week is read once,
 * and that one result goes to every column, while visitsOn picks out the appointments of each day.
 * Visits then compares each appointment with the current minute to mark it as current, past or
 * neither.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { weekOf } from '@/utils/calendar'
import { createDateFromParts, formatDateForDB, isAppointmentCurrent } from '@/utils/dates'
import { Appointment } from '../appointment'
import { type ColumnLook, DayColumn } from '../grid/day-column'
import { placeOf, type Visit, visitsOn } from '../grid/hours'
import { useDays } from '../grid/use-days'
import type { ScheduleViewProps } from '../schedule-view'

/**
 * Kept outside the component so that every column gets the same object at each drawing.
 */
const look: ColumnLook = {
  view: 'week',
  // In minutes from midnight. Without opening hours, the whole day from 0 to 1440 is used.
  hoursForBlocks: open => open ?? { start: 0, end: 24 * 60 },
}

type Props = { sunday: string; columnWidth: number; hourHeight: number } & Pick<
  ScheduleViewProps,
  'onAddAppointment' | 'onEditVacationBlock'
>

/** The seven days of a week side by side. If two appointments overlap, the later one covers the earlier. */
export function WeekPage({ sunday, columnWidth, hourHeight, ...actions }: Props) {
  const days = weekOf(sunday)
  const read = useDays(sunday, 'week')
  return (
    <View style={styles.page}>
      {days.map(day => (
        <DayColumn
          key={day}
          look={look}
          day={day}
          width={columnWidth}
          hourHeight={hourHeight}
          read={read}
          {...actions}
        >
          <Visits visits={visitsOn(day, read.appointments)} hourHeight={hourHeight} />
        </DayColumn>
      ))}
    </View>
  )
}

function Visits({ visits, hourHeight }: { visits: Visit[]; hourHeight: number }) {
  const now = useMinute()
  const today = formatDateForDB(now)
  return visits.map(visit => {
    const { id, date, start_time, end_time } = visit.appointment
    // If it is 15:00 on 3 June, a visit of 2 June that is not current is dimmed, one at 09:00 on 3
    // June is not, and one on 4 June has yet to start. A current visit is never dimmed as well.
    const isCurrent = isAppointmentCurrent(date, start_time, end_time, now)
    // Today's visits keep their colour until the day ends, even once they are over.
    const isDisabled = !isCurrent && date !== today && createDateFromParts(date, start_time) < now
    return (
      <View
        key={id}
        style={[
          styles.visit,
          placeOf(visit, hourHeight),
          isDisabled && styles.past,
          isCurrent && styles.current,
        ]}
      >
        <Appointment
          variant="weekView"
          appointment={visit.appointment}
          isCurrent={isCurrent}
          isDisabled={isDisabled}
        />
      </View>
    )
  })
}

/**
 * A current visit trades its padding of 2 for a margin of 2, which keeps the gap around it and
 * puts the border inside that gap. The order of the styles matters, since the later padding must
 * win.
 */
const styles = StyleSheet.create({
  page: { flexDirection: 'row' },
  visit: { position: 'absolute', left: 0, right: 0, padding: 2 },
  past: { opacity: 0.6 },
  current: { padding: 0, margin: 2, borderWidth: 2, borderRadius: 8, borderColor: Colors.primary },
})
