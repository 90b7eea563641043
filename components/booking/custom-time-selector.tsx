import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useChoice } from '@/hooks/use-choice'
import { formatDisplayTime } from '@/utils/dates'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  /** "yyyy-MM-dd" */
  day: string
  /** In minutes. 0 where only a point in time matters. */
  duration: number
  /** "HH:mm" or "HH:mm:ss"; empty for none. */
  value: string
  /** Gets "HH:mm". */
  onChange(time: string): void
  /** The id or draft key of the appointment being booked or moved. Its own time counts as free. */
  except?: string
}

/** A field for any quarter of an hour. The sheet it opens warns her of breaks, closed hours and other appointments. */
export function CustomTimeSelector({ day, duration, value, onChange, except }: Props) {
  const openTimes = useChoice(
    '/main/(tabs)/to-do/appointment-modals/select-time',
    { day, duration, time: value, except },
    onChange,
  )
  const text = formatDisplayTime(value) || 'Select a time'
  return (
    <Pressable label={text} onPress={openTimes} style={styles.field}>
      <Feather name="clock" size={18} color={Colors.icon} />
      <ThemedText color={value ? undefined : 'textSecondary'} style={styles.text}>
        {text}
      </ThemedText>
      <Feather name="chevron-down" size={20} color={Colors.icon} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  text: { flex: 1 },
})
