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
  /** How long it will take from then on, in minutes; 0 for a moment. */
  duration: number
  /** "HH:mm" or "HH:mm:ss"; empty for none. */
  value: string
  /** Gets "HH:mm". */
  onChange(time: string): void
  /** The id or the draft's key of the appointment that is being booked or moved: it isn't in its own way. */
  except?: string
}

/** Any quarter of an hour, chosen on a sheet that says what it would collide with. */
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
      <ThemedText style={[styles.text, !value && styles.empty]}>{text}</ThemedText>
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
  empty: { color: Colors.textSecondary },
})
