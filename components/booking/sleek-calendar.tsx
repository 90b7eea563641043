/*
 * Draws a calendar that is either one week or a whole month, always the one around `value`. It
 * keeps no page of its own: the parent owns the chosen day, and paging through the months changes
 * that day through `onChange`. Today's date and her business hours decide how each day looks, but
 * only days in the past are disabled. The header switches between the two views, and choosing a
 * day returns to the week.
 */
import Feather from '@expo/vector-icons/Feather'
import { addDays } from 'date-fns/addDays'
import { addMonths } from 'date-fns/addMonths'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { useBusinessHours } from '@/hooks/data/business-hours'
import { useUserId } from '@/hooks/data/user'
import { useMinute } from '@/hooks/use-minute'
import type { Weekday } from '@/utils/business-hours'
import { isSameMonth, weekOf, weeksOfMonth } from '@/utils/calendar'
import { createDateFromParts, formatDateForDB, formatDay } from '@/utils/dates'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  /** "yyyy-MM-dd" */
  value: string
  /**
   * Called for a pressed day and also by the month arrows, so the parent sees a new day with each
   * page.
   */
  onChange(day: string): void
}

/** Lets her choose a day from the current week, or from the whole month once she has pressed the header. */
export function SleekCalendar({ value, onChange }: Props) {
  // Written as "yyyy-MM-dd", in which alphabetical order is also the order of time. That is why
  // `day < today` works on plain text below.
  const today = formatDateForDB(useMinute())
  const { businessHours } = useBusinessHours(useUserId())
  // A weekday without an entry counts as open, so no day is dimmed for lack of hours. The keys are
  // lower-case English names, such as "monday".
  const isBusinessDay = (day: string) =>
    businessHours[formatDay(day, 'EEEE').toLowerCase() as Weekday]?.isOpen ?? true
  const [isMonthView, setMonthView] = useState(false)

  const slide = useSharedValue(0)
  const motion = useAnimatedStyle(() => ({ transform: [{ translateX: slide.get() }] }))
  const navigate = (months: -1 | 1) => {
    // The first call puts the days 100 to the side at once, the second lets them glide back to 0.
    // In the other order there would be no slide. The next month comes in from the right, the
    // previous one from the left.
    slide.set(months * 100)
    slide.set(withTiming(0, { duration: 200 }))
    // `addMonths` stays within the target month: from January 31, one month on is the last day of
    // February, and the next step then starts from that day.
    onChange(formatDateForDB(addMonths(createDateFromParts(value, ''), months)))
  }

  const weeks = isMonthView ? weeksOfMonth(value) : [weekOf(value)]
  const label = labelOf(value, today)

  // The initials above the days take their dimming from the first week shown. Their keys are
  // weekday numbers, because letters such as T occur twice.
  return (
    <View style={styles.calendar}>
      <View style={styles.header}>
        <Pressable
          label={label}
          expanded={isMonthView}
          repeats
          onPress={() => setMonthView(!isMonthView)}
          style={styles.toggle}
        >
          <Feather name="calendar" size={18} color={Colors.icon} />
          <ThemedText weight="500" style={styles.label}>
            {label}
          </ThemedText>
        </Pressable>
        {isMonthView && (
          <>
            <PageButton icon="chevron-left" label="Previous month" onPress={() => navigate(-1)} />
            <PageButton icon="chevron-right" label="Next month" onPress={() => navigate(1)} />
          </>
        )}
      </View>
      <View aria-hidden style={styles.week}>
        {weeks[0]?.map(day => (
          <ThemedText
            key={formatDay(day, 'i')}
            type="caption"
            style={[styles.initial, !isBusinessDay(day) && styles.closed]}
          >
            {formatDay(day, 'EEEEE')}
          </ThemedText>
        ))}
      </View>
      <Animated.View role="radiogroup" aria-label="Day" style={[isMonthView && styles.month, motion]}>
        {weeks.map((week, place) => (
          <View key={place} style={styles.week}>
            {week.map(day => (
              <Day
                key={day}
                day={day}
                isChosen={day === value}
                isToday={day === today}
                isPast={day < today}
                isClosed={!isBusinessDay(day)}
                isOutside={!isSameMonth(day, value)}
                onPress={() => {
                  onChange(day)
                  // The week that remains is the one with the new day, as `weeks` follows `value`.
                  setMonthView(false)
                }}
              />
            ))}
          </View>
        ))}
      </Animated.View>
    </View>
  )
}

function labelOf(value: string, today: string): string {
  // Adds a calendar day to a real date, so the end of a month or year is handled: after January 31
  // comes February 1.
  const tomorrow = formatDateForDB(addDays(createDateFromParts(today, ''), 1))
  // The inner quotes make date-fns print the word as it is. Without them the letters of "Today"
  // would be read as format codes. The result looks like "Today, Mar 4, 2030".
  const name = value === today ? "'Today'" : value === tomorrow ? "'Tomorrow'" : 'EEEE'
  return formatDay(value, `${name}, MMM d, yyyy`)
}

type PageProps = { icon: 'chevron-left' | 'chevron-right'; label: string; onPress(): void }

const PageButton = ({ icon, ...press }: PageProps) => (
  <Pressable repeats style={styles.page} {...press}>
    <Feather name={icon} size={20} color={Colors.textPrimary} />
  </Pressable>
)

type DayProps = {
  day: string
  isChosen: boolean
  isToday: boolean
  isPast: boolean
  /**
   * Affects only the look. She can still choose a day on which she is closed.
   */
  isClosed: boolean
  /** True for a day of the month before or after. */
  isOutside: boolean
  onPress(): void
}

function Day({ day, isChosen, isToday, isPast, isClosed, isOutside, onPress }: DayProps) {
  const isMarked = isChosen || isToday
  // The first match wins, so today keeps the primary colour even when it is chosen. Its background
  // is then the dark one of a chosen day, because that style comes later in the list.
  const color = isToday
    ? Colors.primary
    : isChosen
      ? Colors.textInverse
      : isOutside
        ? Colors.textTertiary
        : isClosed || isPast
          ? Colors.textSecondary
          : Colors.textPrimary
  // The order settles days that fit several cases. A past day gets 0.2 even if she was closed, and
  // a closed day to come gets 0.5 even in a neighbouring month. Chosen days and today skip both of
  // those, but today still fades to 0.3 when it lies outside the month shown.
  const opacity = isPast && !isMarked ? 0.2 : isClosed && !isMarked ? 0.5 : isOutside ? 0.3 : 1
  return (
    <Pressable
      role="radio"
      label={formatDay(day, 'EEEE, MMMM d')}
      checked={isChosen}
      disabled={isPast}
      haptic
      onPress={onPress}
      style={styles.cell}
    >
      <View
        style={[
          styles.day,
          { opacity },
          isToday && { backgroundColor: `${Colors.primary}15` },
          isChosen && { backgroundColor: Colors.textPrimary },
        ]}
      >
        <ThemedText type="body" weight={isMarked ? 'bold' : undefined} style={{ color }}>
          {formatDay(day, 'd')}
        </ThemedText>
      </View>
    </Pressable>
  )
}

/**
 * `month` has the height of six weeks, so what lies below doesn't jump when she pages to a month
 * with fewer. It builds on `touchSize`, the height of a `cell`, and the two have to change
 * together.
 */
const styles = StyleSheet.create({
  calendar: { padding: spacing.s, borderRadius: radius.m, backgroundColor: Colors.backgroundTertiary },
  header: { flexDirection: 'row', alignItems: 'center' },
  toggle: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.xs,
  },
  label: { flexShrink: 1 },
  page: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  week: { flexDirection: 'row' },
  initial: { flex: 1, textAlign: 'center' },
  closed: { opacity: 0.5 },
  month: { height: 6 * touchSize },
  cell: { flex: 1, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  day: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
})
