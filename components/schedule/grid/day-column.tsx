/*
 * Builds the column of one day, for the day view and the week view alike, from what has been read
 * about it. Breaks and blocked-out time first become spans of minutes, which `placeOf` turns into
 * a top and a height. The order of the elements decides what covers what: the hour slots lie
 * lowest, then come breaks, blocked-out time, a cover for as long as the day is unread, the time
 * line and finally `children`.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { cutBreaks, findOpenDay, minutesOfPeriod } from '@/utils/business-hours'
import { formatDay, formatDisplayTime, formatMinuteOfDay } from '@/utils/dates'
import { getTimesOfBlock } from '../list/rows'
import type { ScheduleViewProps } from '../schedule-view'
import { BreakOverlay } from './break-overlay'
import { CurrentTimeIndicator } from './current-time-indicator'
import { HourSlots } from './hour-slots'
import { computeOverlapLayout, getVacationBlockForDay, isOutsideHours, placeOf, type Span } from './hours'
import type { DaysRead } from './use-days'
import { VacationHoursBlock } from './vacation-hours-block'

/** The differences between the columns of the day view and the week view. */
export type ColumnLook = {
  view: 'day' | 'week'
  /** Blocked-out time is only shown within these hours. */
  hoursForBlocks(open: Span | undefined): Span
}

type Props = {
  look: ColumnLook
  day: string
  width: number
  hourHeight: number
  /** What has been read about this day, and perhaps about others. */
  read: DaysRead
  /** Her appointments, drawn on top of everything else. */
  children: ReactNode
} & Pick<ScheduleViewProps, 'onAddAppointment' | 'onEditVacationBlock'>

/** The hours of one day, with its breaks and blocked-out time. */
export function DayColumn({ look, day, width, hourHeight, read, children, ...actions }: Props) {
  const { view } = look
  const { appointments, vacationHours, businessHours } = read
  // Points left free on either side of a break. In a column 300 wide, a break is 292 wide in the
  // day view and the full 300 in the week view.
  const besideBreak = view === 'day' ? 4 : 0
  const weekday = formatDay(day, 'EEEE')
  const openDay = findOpenDay(businessHours, weekday)
  // Without an open day for this weekday, the look receives undefined and has to choose the hours
  // for blocks by itself.
  const hoursForBlocks = look.hoursForBlocks(openDay && minutesOfPeriod(openDay))
  const breaks = cutBreaks(openDay?.breaks ?? [], day, appointments).map(one => ({
    ...minutesOfPeriod(one),
    label: `${formatDisplayTime(one.start_time)} - ${formatDisplayTime(one.end_time)}`,
  }))
  const blocks = vacationHours.flatMap(block => {
    const shown = getVacationBlockForDay(block, day, hoursForBlocks)
    // The list of her days names the same times.
    const told = getTimesOfBlock(block, day, businessHours)
    // A block is dropped if either result is missing, so that it can't take up a column in the
    // layout below without being drawn.
    return shown && told ? { ...shown, block, told } : []
  })
  // The layout is keyed by the very objects in `blocks`. The lookup while drawing must use these
  // and not copies, or it falls back to the full width.
  const layout = computeOverlapLayout(blocks)

  return (
    <View style={[view === 'week' && styles.week, { width }]}>
      <HourSlots
        day={day}
        hourHeight={hourHeight}
        appointments={appointments}
        breaks={breaks}
        isOutside={hour => isOutsideHours(businessHours, weekday, hour)}
        disabled={!read.isRead}
        onAddAppointment={actions.onAddAppointment}
      />
      {breaks.map(one => (
        <BreakOverlay
          key={one.start}
          {...placeOf(one, hourHeight)}
          left={besideBreak}
          width={width - 2 * besideBreak}
          text={view === 'day' ? `Break: ${one.label}` : undefined}
        />
      ))}
      {blocks.map(one => {
        const { block, told } = one
        const { column, totalColumns } = layout.get(one) ?? { column: 0, totalColumns: 1 }
        // Two overlapping blocks in a column 300 wide get 150 each, and the second one starts 150
        // from the left.
        const room = width / totalColumns
        return (
          <VacationHoursBlock
            key={block.id}
            view={view}
            vacationHour={block}
            time={`${formatMinuteOfDay(told.from)} to ${formatMinuteOfDay(told.to)}`}
            onEdit={actions.onEditVacationBlock}
            {...placeOf(one, hourHeight)}
            left={column * room}
            room={room}
          />
        )
      })}
      {!read.isRead && <View style={[StyleSheet.absoluteFill, styles.unread]} />}
      <CurrentTimeIndicator view={view} day={day} hourHeight={hourHeight} />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  week: { borderLeftWidth: 1, borderColor: Colors.borderLight },
  unread: { backgroundColor: Colors.backgroundTertiary },
})
