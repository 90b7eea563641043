import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize } from '@/constants/layout'
import type { VacationBlock } from '@/services/appointments/hours'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  vacationHour: VacationBlock
  /** Called when she presses the block to change it. */
  onEdit(block: VacationBlock): void
} & (
  | {
      view: 'day' | 'week'
      time: string
      top: number
      height: number
      /** Where its share of the day's width begins, and how wide that is. The week view draws it over the whole width. */
      left: number
      room: number
    }
  | { view: 'month' }
)

/** Blocked-out time, drawn within the hours of a day or week, or as a chip on a day of the month. */
export function VacationHoursBlock({ vacationHour, onEdit, ...place }: Props) {
  const { reason } = vacationHour
  const time = place.view === 'month' ? '' : `${place.time}, `
  const press = {
    label: `${time}Blocked time${reason ? `: ${reason}` : ''}`,
    onPress: () => onEdit(vacationHour),
  }
  const text = (
    <ThemedText
      numberOfLines={1}
      maxFontSizeMultiplier={1.1}
      color="textSecondary"
      style={[styles.reason, styles[`${place.view}Reason`]]}
    >
      {reason || (place.view === 'month' && 'Blocked')}
    </ThemedText>
  )
  if (place.view === 'month') {
    return (
      <Pressable {...press} hitSlop={6} style={styles.month}>
        <Feather name="slash" size={12} color={Colors.primary} />
        {text}
      </Pressable>
    )
  }

  const { view, top, left, room } = place
  const block = { top, height: Math.max(24, place.height) }
  if (view === 'week') {
    return (
      <Pressable
        {...press}
        // To the sides are the appointments of other days.
        hitSlop={{ top: 16, bottom: 16, left: 2, right: 2 }}
        style={[styles.week, block]}
      >
        <Feather name="slash" size={18} color={Colors.primary} />
        {text}
      </Pressable>
    )
  }
  return (
    <>
      <Pressable {...press} hitSlop={16} style={[styles.day, block, { left: left - 4 }]}>
        <Feather name="slash" size={22} color={Colors.primary} />
      </Pressable>
      <View style={[styles.dayLabel, { top, left: left + 30, width: room - 34 }]}>{text}</View>
    </>
  )
}

const styles = StyleSheet.create({
  month: {
    height: 14,
    marginBottom: 1,
    paddingHorizontal: 2,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    borderRadius: 4,
    backgroundColor: `${Colors.primary}10`,
  },
  week: {
    position: 'absolute',
    left: 2,
    right: 2,
    flexDirection: 'row',
    gap: 2,
    padding: 2,
    overflow: 'hidden',
    borderRadius: 6,
    backgroundColor: `${Colors.primary}15`,
  },
  day: {
    position: 'absolute',
    width: 32,
    paddingTop: 4,
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: `${Colors.primary}20`,
  },
  dayLabel: { position: 'absolute', maxWidth: '60%', paddingTop: 4, pointerEvents: 'none' },
  reason: { flexShrink: 1 },
  monthReason: { fontSize: 8.5, lineHeight: 12 },
  weekReason: { fontSize: fontSize.tiny, lineHeight: 18 },
  dayReason: { fontSize: fontSize.small, lineHeight: 22, fontWeight: '600' },
})
