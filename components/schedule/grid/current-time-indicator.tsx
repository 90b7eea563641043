/*
 * Draws a thin line with a dot at its left end across a day's column, level with the present time,
 * and nothing in the column of another day. `useMinute` supplies the time, and `hourHeight` turns
 * it into a distance from the top.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { formatDateForDB } from '@/utils/dates'

type Props = { view: 'day' | 'week'; day: string; hourHeight: number }

/** The line that marks the current time. Only today has one. */
export function CurrentTimeIndicator({ view, day, hourHeight }: Props) {
  const now = useMinute()
  if (day !== formatDateForDB(now)) return null
  // At 14:30, with hours 60 points high, this is 14.5 * 60 = 870.
  const top = (now.getHours() + now.getMinutes() / 60) * hourHeight
  return (
    <View testID="now" style={[styles.place, styles[view], { top }]}>
      <View style={[styles.line, view === 'week' && styles.faint]} />
      <View style={styles.dot} />
    </View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', pointerEvents: 'none' },
  week: { left: 0, right: 0 },
  // From the hour labels to the edge of the window.
  day: { left: -12, right: -8 },
  line: { height: 1, backgroundColor: Colors.textPrimary },
  faint: { opacity: 0.6 },
  dot: {
    position: 'absolute',
    left: -4,
    top: -4,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: Colors.textPrimary,
  },
})
