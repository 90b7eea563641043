/*
 * Lets her pick a range of days on a week or month grid, with a time for each end. The span
 * belongs to the parent: presses and times go up as partial changes and come back as props. What
 * is kept here is just the view, meaning whether a month or a week is shown and around which day.
 * The header moves that day without touching the span, and the grid draws its days from it.
 */
import Feather from '@expo/vector-icons/Feather'
import { addMonths } from 'date-fns/addMonths'
import { addWeeks } from 'date-fns/addWeeks'
import { type PropsWithChildren, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing, touchSize } from '@/constants/layout'
import { useMinute } from '@/hooks/use-minute'
import { isSameMonth, weekOf, weeksOfMonth } from '@/utils/calendar'
import { createDateFromParts, formatDateForDB, formatDay } from '@/utils/dates'
import { CustomTimeSelector } from '../booking/custom-time-selector'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { pressDay, startAt, type TimeOffSpan } from './span'

/**
 * Changes arrive as parts, so the parent has to merge them into the span it holds.
 */
type Props = { span: TimeOffSpan; onChange(part: Partial<TimeOffSpan>): void }

/** Lets her choose the first and the last day, the time it begins and the time it ends. */
export function RangeCalendar({ span, onChange }: Props) {
  const { startDay, startTime, endDay, endTime } = span
  const [isMonth, setIsMonth] = useState(false)
  // Any day of the visible week or month. It begins at the start of the span but moves away from
  // it when she pages.
  const [shown, setShown] = useState(startDay)
  const change = (part: Partial<TimeOffSpan>) => {
    onChange(part)
    // Each change brings the start of the span back into view. With a start on 3 June and July on
    // screen, a new end time returns her to June.
    setShown(part.startDay ?? startDay)
  }
  // A new start time goes through startAt together with the whole span, while a new end time is
  // passed on as it is. An end before the start can therefore reach the parent, which has to check
  // the range before saving.
  return (
    <View style={styles.calendar}>
      <Header isMonth={isMonth} shown={shown} onToggle={() => setIsMonth(!isMonth)} onShow={setShown} />
      <Days span={span} isMonth={isMonth} shown={shown} onPress={day => change(pressDay(span, day))} />
      <View style={styles.times}>
        <Time label={`Start time: ${formatDay(startDay, 'MMM d')}`}>
          <CustomTimeSelector
            day={startDay}
            duration={0}
            value={startTime}
            onChange={time => change(startAt(span, time))}
          />
        </Time>
        <Time label={`End time: ${formatDay(endDay, 'MMM d')}`}>
          <CustomTimeSelector
            day={endDay}
            duration={0}
            value={endTime}
            onChange={time => change({ endTime: time })}
          />
        </Time>
      </View>
      <ThemedText type="small" style={styles.summary}>
        {startDay === endDay
          ? `${formatDay(startDay, 'MMM d, yyyy')} (${startTime} - ${endTime})`
          : `${formatDay(startDay, 'MMM d, yyyy')} at ${startTime} → ${formatDay(endDay, 'MMM d, yyyy')} at ${endTime}`}
      </ThemedText>
    </View>
  )
}

type HeaderProps = { isMonth: boolean; shown: string; onToggle(): void; onShow(day: string): void }

function Header({ isMonth, shown, onToggle, onShow }: HeaderProps) {
  // The fallbacks satisfy the type checker, for which an array element may be undefined.
  const [sunday = shown, saturday = shown] = [weekOf(shown)[0], weekOf(shown)[6]]
  const title = isMonth
    ? formatDay(shown, 'MMMM yyyy')
    : `${formatDay(sunday, 'MMM d')} - ${formatDay(saturday, 'MMM d, yyyy')}`
  const unit = isMonth ? 'month' : 'week'
  // Moves by one unit from the shown day. addMonths stops at the end of a shorter month, so 31
  // January leads to 28 February (29 in a leap year) and then to 28 March. No month is skipped.
  const page = (label: string, icon: FeatherName, way: number) => (
    <Pressable
      label={label}
      repeats
      onPress={() =>
        onShow(formatDateForDB((isMonth ? addMonths : addWeeks)(createDateFromParts(shown, ''), way)))
      }
      style={styles.arrow}
    >
      <Feather name={icon} size={18} color={Colors.textPrimary} />
    </Pressable>
  )
  return (
    <View style={styles.header}>
      <Pressable
        label={`${title}, show ${isMonth ? 'one week' : 'the whole month'}`}
        expanded={isMonth}
        repeats
        onPress={onToggle}
        style={styles.toggle}
      >
        <Feather name="calendar" size={18} color={Colors.primary} />
        <ThemedText type="body" weight="600" style={styles.title}>
          {title}
        </ThemedText>
      </Pressable>
      {page(`Previous ${unit}`, 'chevron-left', -1)}
      {page(`Next ${unit}`, 'chevron-right', 1)}
    </View>
  )
}

type DaysProps = { span: TimeOffSpan; isMonth: boolean; shown: string; onPress(day: string): void }

function Days({ span, isMonth, shown, onPress }: DaysProps) {
  const today = formatDateForDB(useMinute())
  // One flat list in both views. The grid wraps after seven cells, so the list has to consist of
  // whole weeks that begin on Sunday to match the initials above it.
  const days = isMonth ? weeksOfMonth(shown).flat() : weekOf(shown)
  return (
    <View style={styles.days}>
      {['S', 'M', 'T', 'W', 'T', 'F', 'S'].map((initial, place) => (
        <ThemedText key={place} aria-hidden style={[styles.cell, styles.initial]}>
          {initial}
        </ThemedText>
      ))}
      {days.map(day => {
        // The month check applies to the week view too. With 30 April 2025 shown, 1 to 3 May are
        // in the same week and appear dimmed, yet they can be pressed unless they are past.
        const look = lookOf(day, span, today, isSameMonth(day, shown))
        return (
          <Pressable
            key={day}
            label={formatDay(day, 'EEEE, MMMM d')}
            selected={look.isEnd || look.isBetween}
            disabled={day < today}
            repeats
            onPress={() => onPress(day)}
            style={[styles.cell, { opacity: look.opacity }]}
          >
            <View style={[styles.circle, { backgroundColor: look.fill }]}>
              <ThemedText type="body" weight={look.isBold ? '700' : undefined} style={{ color: look.color }}>
                {formatDay(day, 'd')}
              </ThemedText>
            </View>
          </Pressable>
        )
      })}
    </View>
  )
}

/**
 * Days are compared as text, which gives the right order as long as they are written year first,
 * with leading zeros.
 */
function lookOf(day: string, { startDay, endDay }: TimeOffSpan, today: string, isInMonth: boolean) {
  const isEnd = day === startDay || day === endDay
  // Both comparisons are strict, so the ends are not counted, and a span of one day has nothing in
  // between.
  const isBetween = startDay < day && day < endDay
  const isPast = day < today
  const isToday = day === today

  // The first match wins, so today inside the range looks like the rest of the range. The two
  // digits added to the colour are its opacity in hex, about 19% for 30 and 8% for 15, which
  // requires Colors.primary to be a six-digit hex colour.
  let fill = 'transparent'
  if (isEnd) fill = Colors.primary
  else if (isBetween) fill = `${Colors.primary}30`
  else if (isToday) fill = `${Colors.primary}15`

  let color: string = Colors.textPrimary
  if (isEnd) color = Colors.background
  else if (!isInMonth) color = Colors.textTertiary
  else if (isPast) color = Colors.textSecondary
  else if (isToday) color = Colors.primary

  // An end that is already past stays fully visible within the shown month. If today is the 10th
  // and the span runs from the 8th to the 12th, the 8th has opacity 1 and the 9th 0.2. An end
  // outside the shown month gets 0.3.
  let opacity = 1
  if (isPast && !isEnd) opacity = 0.2
  else if (!isInMonth) opacity = 0.3
  return { isEnd, isBetween, isBold: isEnd || isToday, fill, color, opacity }
}

const Time = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.time}>
    <ThemedText type="small" color="textLabel">
      {label}
    </ThemedText>
    {children}
  </View>
)

/**
 * The initials and the days share the cell style, which keeps each letter above its column.
 */
const styles = StyleSheet.create({
  calendar: { gap: spacing.m },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  toggle: { flex: 1, minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  title: { flexShrink: 1 },
  arrow: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: Colors.backgroundTertiary,
  },
  days: { flexDirection: 'row', flexWrap: 'wrap' },
  // Not a seventh: on a phone, seven of those may add up to more than the line, and the last day would wrap.
  cell: { width: '14.28%', alignItems: 'center', justifyContent: 'center', paddingVertical: spacing.xs },
  initial: { fontSize: fontSize.caption, lineHeight: 18, textAlign: 'center', color: Colors.textSecondary },
  circle: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  times: { flexDirection: 'row', gap: spacing.m },
  time: { flex: 1, gap: 6 },
  summary: { textAlign: 'center' },
})
