import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { formatDateForDB } from '@/utils/dates'

type Props = { day: string; hourHeight: number }

/** The line that marks the current time. Only today has one. */
export function CurrentTimeIndicator({ day, hourHeight }: Props) {
  const now = useMinute()
  if (day !== formatDateForDB(now)) return null
  const top = (now.getHours() + now.getMinutes() / 60) * hourHeight
  return (
    <View testID="now" style={[styles.line, { top }]}>
      <View style={styles.dot} />
    </View>
  )
}

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 1,
    backgroundColor: Colors.textPrimary,
    pointerEvents: 'none',
  },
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
