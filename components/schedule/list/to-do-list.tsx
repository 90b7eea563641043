import { addDays } from 'date-fns/addDays'
import { addMonths } from 'date-fns/addMonths'
import { subMonths } from 'date-fns/subMonths'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import {
  ActivityIndicator,
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { eventEmitter } from '@/actions/schedule-events'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { ensureCalendar, useCalendar, withoutRequests } from '@/hooks/data/appointments'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { ensureBlockedTime, useBlockedTime } from '@/hooks/data/vacation-hours'
import { useMinute } from '@/hooks/use-minute'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { VacationBlock } from '@/services/appointments/hours'
import { createDateFromParts, formatDateForDB, formatDay, isAppointmentCurrent } from '@/utils/dates'
import type { Days } from '@/utils/overlaps'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { RefreshControl } from '../../ui/lists/refresh-control'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { ThemedText } from '../../ui/text/themed-text'
import { Appointment } from '../appointment'
import type { ScheduleViewProps } from '../schedule-view'
import { type DayRow, findNext, rowsOf } from './rows'
import { TimeBlockListItem } from './time-block-list-item'

/** A list of days that starts a month ago and loads more when she reaches its end. */
export function ToDoList(props: ScheduleViewProps) {
  // Passed as a function so that the dates are computed on the first render only. Afterwards just
  // the end of the range moves.
  const [days, setDays] = useState<Days>(() => ({
    from: formatDateForDB(subMonths(new Date(), 1)),
    to: formatDateForDB(addMonths(new Date(), 1)),
  }))
  const appointments = useCalendar(days, withoutRequests)
  const blockedTime = useBlockedTime(days)

  // Data counts before errors: if a later refresh fails while the earlier data is still there, the
  // list stays instead of giving way to the error message.
  if (appointments.data && blockedTime.data) {
    return (
      <Rows
        {...props}
        days={days}
        appointments={appointments.data}
        blocks={blockedTime.data}
        onGrow={to => setDays({ ...days, to })}
      />
    )
  }
  const retry = () => Promise.all([appointments.refetch(), blockedTime.refetch()])
  return (
    <View style={styles.waiting}>
      {appointments.isError || blockedTime.isError ? (
        <LoadFailed title="Your schedule could not be loaded" onRetry={retry} />
      ) : (
        <Loading />
      )}
    </View>
  )
}

type RowsProps = ScheduleViewProps & {
  /**
   * Both ends are included, and each day in between gets a heading, even if nothing is on it.
   */
  days: Days
  appointments: AppointmentRecord[]
  blocks: VacationBlock[]
  /** Called once everything up to this day has loaded. */
  onGrow(to: string): void
}

function Rows({
  days,
  appointments,
  blocks,
  onGrow,
  onDateChange,
  onAddAppointment,
  onEditVacationBlock,
  onRefresh,
}: RowsProps) {
  const userId = useUserId()
  const now = useMinute()
  const today = formatDateForDB(now)
  const { fontScale } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  // The list doesn't wait for these. When they arrive, the displayed times of multi-day blocks may
  // change, but no row's height does.
  const { businessHours } = useBusinessHours(userId)
  const rows = rowsOf(days, appointments, blocks, businessHours)
  // Runs parallel to rows: frames[i] belongs to rows[i], which both the layout and the scroll
  // handler rely on.
  const frames = layOut(rows, fontScale)
  const next = findNext(appointments, now)

  const list = useRef<FlatList<DayRow>>(null)
  // Only a day's heading has the bare date as its id, so this finds the heading and not the first
  // entry below it.
  const placeOfToday = rows.findIndex(({ id }) => id === today)
  // As an effect event it sees the current place of today, without the effect having to run again
  // whenever the rows change. Scrolling to rows that haven't been drawn yet works because
  // getItemLayout knows their offsets.
  const showToday = useEffectEvent(() => list.current?.scrollToIndex({ index: placeOfToday }))
  const isFocused = useIsFocused()
  // Each time the screen gains focus, the list returns to today. The listener lives only as long
  // as the focus, so a hidden list doesn't react to the event.
  useEffect(() => {
    if (!isFocused) return
    showToday()
    const listener = eventEmitter.addListener('scrollToToday', showToday)
    return () => listener.remove()
  }, [isFocused])

  // Only 'resting' lets scrolling load more. 'reading' prevents a second request for the same
  // month, and 'failed' stops further attempts until she presses "Try again" in the footer.
  const [growth, setGrowth] = useState<'resting' | 'reading' | 'failed'>('resting')
  const grow = async () => {
    // The new end is one month after the old one: from 2030-07-03 it moves to 2030-08-03.
    const to = formatDateForDB(addMonths(createDateFromParts(days.to, ''), 1))
    setGrowth('reading')
    try {
      // Appointments are requested for the added stretch only, blocked time for the whole widened
      // range.
      await Promise.all([
        ensureCalendar(userId, { from: days.to, to }),
        ensureBlockedTime(userId, { from: days.from, to }),
      ])
      // Comes only after both requests have succeeded, so a failure leaves the range and the rows
      // as they were.
      onGrow(to)
      setGrowth('resting')
    } catch {
      setGrowth('failed')
    }
  }

  // Drop the index at the first scroll: in a browser, a list that still has one stays blank at its very top.
  const [firstPlace, setFirstPlace] = useState<number | undefined>(placeOfToday)
  // A ref, since remembering the reported day needs no redraw. It keeps onDateChange from being
  // called for every scroll event within the same day.
  const topDay = useRef(today)
  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
    const { y } = contentOffset
    // The last event comes when another view has taken the list's place.
    if (layoutMeasurement.height === 0) return
    setFirstPlace(undefined)
    // Loads once less than half a screen is left below the visible part. With a screen of 800 and
    // content of 5000, that is from y above 3800.
    if (growth === 'resting' && y + 1.5 * layoutMeasurement.height > contentSize.height) void grow()

    // The last row that starts at or above the top edge. The extra 1 lets a scroll that stops a
    // fraction short of a heading count as that day. Pulled down beyond the top, y is negative, no
    // frame matches and the day is undefined.
    const day = rows[frames.findLastIndex(({ offset }) => offset <= y + 1)]?.day
    if (!day || day === topDay.current) return
    topDay.current = day
    onDateChange(day)
  }

  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <View style={{ height: frames[index]?.length }}>
          <Entry
            row={item}
            now={now}
            countdown={next && next.id === item.id ? next.countdown : undefined}
            onAddAppointment={onAddAppointment}
            onEditVacationBlock={onEditVacationBlock}
          />
        </View>
      )}
      getItemLayout={(_, index) => frames[index] ?? { index, length: 0, offset: 0 }}
      initialScrollIndex={firstPlace}
      onScroll={follow}
      scrollEventThrottle={100}
      ListFooterComponent={
        <View style={styles.footer}>
          {growth === 'failed' ? (
            <Button kind="secondary" label="Try again" onPress={grow} />
          ) : (
            <ActivityIndicator color={Colors.primary} />
          )}
        </View>
      }
      refreshControl={<RefreshControl refreshing={false} onRefresh={onRefresh} />}
      showsVerticalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={[styles.rows, { paddingBottom: bottom + 100 }]}
    />
  )
}

type EntryProps = { row: DayRow; now: Date; countdown?: string } & Pick<
  ScheduleViewProps,
  'onAddAppointment' | 'onEditVacationBlock'
>

/** A component of its own, so that the list only redraws the rows that have changed. */
function Entry({ row, now, countdown, onAddAppointment, onEditVacationBlock }: EntryProps) {
  if (row.kind === 'day') return <DayTitle day={row.day} now={now} />
  if (row.kind === 'free') return <FreeDay onPress={() => onAddAppointment(row.day)} />
  if (row.kind === 'block') {
    // Judged by the end of the whole block, so the earlier days of a block that is still running
    // aren't paled.
    const isDisabled = new Date(row.block.end_time) < now
    return <TimeBlockListItem {...row} isDisabled={isDisabled} onEdit={onEditVacationBlock} />
  }
  const { date, start_time, end_time } = row.appointment
  // A visit under way has started as well, so it has to be excluded below, where a start in the
  // past makes the row disabled.
  const isCurrent = isAppointmentCurrent(date, start_time, end_time, now)
  return (
    <Appointment
      variant="default"
      appointment={row.appointment}
      isCurrent={isCurrent}
      isDisabled={!isCurrent && createDateFromParts(date, start_time) < now}
      timeToNextAppointment={countdown}
    />
  )
}

/** How much of a row's height is text, which grows with the phone's text size, and how much isn't. */
const heights = {
  day: { text: 24, rest: 28 },
  free: { text: 20, rest: 36 },
  appointment: { text: 38, rest: 32 },
  block: { text: 38, rest: 32 },
}

/** Fixed heights let the list open on today, however far down that is. */
function layOut(rows: DayRow[], fontScale: number) {
  let offset = 0
  // Each offset is the sum of the lengths before it. At a font scale of 1, a heading takes 24 + 28
  // = 52 and an appointment 38 + 32 = 70, so the row after them starts at 122.
  return rows.map(({ kind }, index) => {
    const frame = { index, offset, length: heights[kind].text * fontScale + heights[kind].rest }
    offset += frame.length
    return frame
  })
}

function DayTitle({ day, now }: { day: string; now: Date }) {
  const isToday = day === formatDateForDB(now)
  // Goes by the calendar and not by 24 hours, so it also holds on days when the clocks change.
  const isTomorrow = day === formatDateForDB(addDays(now, 1))
  const title = isToday ? 'Today' : isTomorrow ? 'Tomorrow' : formatDay(day, 'EEEE')
  return (
    <View role="heading" style={styles.day}>
      <ThemedText
        color={isToday ? 'textPrimary' : 'textSecondary'}
        weight={isToday ? '700' : '500'}
        style={styles.weekday}
      >
        {title}
      </ThemedText>
      <ThemedText type="label" color={isToday ? 'textPrimary' : 'textTertiary'}>
        {formatDay(day, 'MMM d')}
      </ThemedText>
    </View>
  )
}

const FreeDay = ({ onPress }: { onPress(): void }) => (
  <Pressable label="No appointments, add one" onPress={onPress} style={styles.free}>
    <ThemedText type="label" color="textTertiary">
      No appointments
    </ThemedText>
  </Pressable>
)

/**
 * The vertical spacing here is counted in heights above: 20 + 8 makes the 28 of a day, and twice
 * 14 plus 8 makes the 36 of a free day. Rows get their height from there, so the two have to
 * change together.
 */
const styles = StyleSheet.create({
  waiting: { flex: 1, padding: spacing.l },
  // A browser would otherwise keep her at the end while months are added, and so add more and more.
  list: { overflowAnchor: 'none' } as ViewStyle,
  rows: { paddingHorizontal: spacing.l },
  day: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s, paddingTop: 20, paddingBottom: 8 },
  weekday: { fontSize: 17, lineHeight: 24 },
  free: {
    marginBottom: 8,
    padding: 14,
    borderRadius: 14,
    backgroundColor: Colors.backgroundTertiary,
  },
  footer: { height: 80, justifyContent: 'center' },
})
