/*
 * Draws one month as a grid of weeks that exactly fills the given height. MonthPage reads the data
 * once for the whole month, works out how many lines fit into a day, and gives each Day its own
 * appointments and blocks. Day spends those lines on blocked time first and on appointments with
 * what is left, and counts what it leaves out. Until everything has been read, a plain cover lies
 * over the grid, so that empty days aren't taken for free ones.
 */
import { useDeferredValue } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { VacationBlock } from '@/services/appointments/hours'
import { isSameMonth, weeksOfMonth } from '@/utils/calendar'
import { createDateFromParts, formatDateForDB, formatDay, isAppointmentCurrent } from '@/utils/dates'
import { touches, vacationPeriod } from '@/utils/vacation'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { Appointment } from '../appointment'
import { useDays } from '../grid/use-days'
import { VacationHoursBlock } from '../grid/vacation-hours-block'
import type { ScheduleViewProps } from '../schedule-view'
import { countChips } from './weeks'

type Actions = { onOpenDay(day: string): void } & Pick<ScheduleViewProps, 'onEditVacationBlock'>

/** The height of a day's number, and of each line below it. */
const numberHeight = 24
/**
 * Chips and counts have to keep to this height, since the number of lines is computed from it. A
 * blocked-time chip, for example, is 14 high with a margin of 1.
 */
const lineHeight = 15

export function MonthPage({ month, height, ...actions }: { month: string; height: number } & Actions) {
  const now = useMinute()
  // A full month takes a while to draw, so arriving data waits until there is time.
  const { appointments, vacationHours, isRead } = useDeferredValue(useDays(month, 'month'))
  // Made before a hook, it wouldn't be remembered.
  const weeks = weeksOfMonth(month)
  // Months differ in their number of weeks, so the rows share the height. At 600 with 5 weeks a
  // row is 120 high, which leaves (120 - 24) / 15, rounded down to 6 lines.
  const rowHeight = height / weeks.length
  return (
    <View style={{ height }}>
      {weeks.map((week, row) => (
        <View key={row} style={[styles.week, { height: rowHeight }]}>
          {week.map(day => (
            <Day
              key={day}
              day={day}
              now={now}
              isOfMonth={isSameMonth(day, month)}
              lines={Math.floor((rowHeight - numberHeight) / lineHeight)}
              appointments={appointments.filter(one => one.date === day)}
              blocks={vacationHours.filter(block =>
                touches(block, vacationPeriod(createDateFromParts(day, ''), 'day')),
              )}
              {...actions}
            />
          ))}
        </View>
      ))}
      {!isRead && <View style={[StyleSheet.absoluteFill, styles.unread]} />}
    </View>
  )
}

type DayProps = Actions & {
  day: string
  now: Date
  /**
   * The weeks at either end can hold days of the neighbouring months, which are drawn in lighter
   * type.
   */
  isOfMonth: boolean
  /** How many lines there is room for. */
  lines: number
  appointments: AppointmentRecord[]
  blocks: VacationBlock[]
}

function Day({ day, now, isOfMonth, lines, appointments, blocks, onOpenDay, onEditVacationBlock }: DayProps) {
  const isToday = day === formatDateForDB(now)
  // However many blocks there are, they take two lines at most: a chip for the first and a count
  // for the others.
  const [block, ...otherBlocks] = blocks
  // With 6 lines and 3 blocks, 4 lines remain for the appointments.
  const shown = countChips(appointments.length, lines - Math.min(2, blocks.length))
  // The Pressable comes first, so it lies beneath everything else in the day. The number and the
  // counts let touches through, as do the gaps between chips, so pressing there opens the day,
  // while a chip takes its own presses.
  return (
    <View style={styles.day}>
      <Pressable
        label={formatDay(day, 'EEEE, MMMM d')}
        onPress={() => onOpenDay(day)}
        style={StyleSheet.absoluteFill}
      />
      <View style={[styles.circle, isToday && styles.today]}>
        <ThemedText
          maxFontSizeMultiplier={1.2}
          type="caption"
          color={isToday ? 'textInverse' : isOfMonth ? 'text' : 'textSecondary'}
          weight={isOfMonth ? '500' : '300'}
        >
          {formatDay(day, 'd')}
        </ThemedText>
      </View>
      <View style={styles.chips}>
        {block && <VacationHoursBlock view="month" vacationHour={block} onEdit={onEditVacationBlock} />}
        {otherBlocks.length > 0 && <Count text={`+${otherBlocks.length} blocked`} color={Colors.primary} />}
        {appointments.slice(0, shown).map(appointment => {
          const { id, date, start_time, end_time } = appointment
          // A visit that is going on began in the past too, so it is checked first and kept from
          // being paled.
          const isCurrent = isAppointmentCurrent(date, start_time, end_time, now)
          return (
            <Appointment
              key={id}
              variant="month"
              appointment={appointment}
              isCurrent={isCurrent}
              isDisabled={!isCurrent && createDateFromParts(date, start_time) < now}
              onDateChange={onOpenDay}
            />
          )
        })}
        {shown < appointments.length && (
          <Count text={`+${appointments.length - shown}`} color={Colors.textSecondary} />
        )}
      </View>
    </View>
  )
}

/** Counts what doesn't fit. Pressing it opens the day, too. */
const Count = ({ text, color }: { text: string; color: string }) => (
  <View style={styles.count}>
    <ThemedText numberOfLines={1} maxFontSizeMultiplier={1.1} style={[styles.countText, { color }]}>
      {text}
    </ThemedText>
  </View>
)

/**
 * The pointerEvents values are what lets presses reach the day underneath: 'none' ignores touches
 * altogether, while 'box-none' ignores them for the container but not for the chips inside it.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row' },
  day: {
    flex: 1,
    overflow: 'hidden',
    borderTopWidth: 1,
    borderLeftWidth: 1,
    borderColor: Colors.borderLight,
  },
  circle: {
    alignSelf: 'center',
    width: 20,
    height: 20,
    margin: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    pointerEvents: 'none',
  },
  today: { backgroundColor: Colors.textPrimary },
  chips: { paddingHorizontal: 1, pointerEvents: 'box-none' },
  count: { height: lineHeight, pointerEvents: 'none' },
  // As small as the chips, so that "+2 blocked" fits into the column of a narrow phone.
  countText: { fontSize: 8.5, lineHeight: 14, fontWeight: '500', textAlign: 'center' },
  unread: { backgroundColor: Colors.backgroundTertiary },
})
