/*
 * Lays out the bar above every view: menu and today buttons on the left, the month in the middle,
 * the bell on the right. It only displays the two days it is given and reports presses, while
 * Schedule decides what they do. The bell reads its own count, so nothing about requests passes
 * through here.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing, touchSize } from '@/constants/layout'
import { formatDay } from '@/utils/dates'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { NotificationBell } from './notification-bell'

/** Without the safe area above it. */
export const headerHeight = 56

/**
 * Both days are "yyyy-MM-dd" text and may differ: with today 2030-06-03 and 2030-08-20 selected,
 * the calendar icon shows 3 and the title August 2030.
 */
type Props = { today: string; selectedDate: string; onMenu(): void; onToday(): void }

export const ScheduleHeader = ({ today, selectedDate, onMenu, onToday }: Props) => (
  <View style={styles.header}>
    <View style={styles.side}>
      <Pressable label="Views and settings" onPress={onMenu} style={styles.button}>
        <Ionicons name="menu" size={26} color={Colors.textPrimary} />
      </Pressable>
      <Pressable label="Today" repeats onPress={onToday} style={styles.button}>
        <Ionicons name="calendar-clear-outline" size={26} color={Colors.textPrimary} />
        <ThemedText style={styles.dayOfMonth}>{formatDay(today, 'd')}</ThemedText>
      </Pressable>
    </View>
    <ThemedText role="heading" numberOfLines={1} type="heading" weight="700" style={styles.title}>
      {formatDay(selectedDate, 'MMMM yyyy')}
    </ThemedText>
    <View style={[styles.side, styles.right]}>
      <NotificationBell />
    </View>
  </View>
)

/**
 * The number on the calendar icon ignores touches, so that a press on it reaches the button
 * beneath. The left side keeps the width of two buttons.
 */
const styles = StyleSheet.create({
  header: {
    height: headerHeight,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.s,
  },
  side: { width: 2 * touchSize, flexDirection: 'row' },
  // Makes room for a long month in large text.
  right: { minWidth: touchSize, flexShrink: 1000, justifyContent: 'flex-end' },
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  dayOfMonth: {
    position: 'absolute',
    top: 18,
    fontSize: fontSize.tiny,
    lineHeight: 14,
    fontWeight: '700',
    pointerEvents: 'none',
  },
  title: { flexGrow: 1, flexShrink: 1, textAlign: 'center' },
})
