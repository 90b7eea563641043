import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { eventEmitter } from '@/services/backend/events'
import { createDateFromParts, formatDisplayTime } from '@/utils/dates'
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
  /** Tells apart several fields on one screen. */
  selectionId?: string
  /** The id or the draft's key of the appointment that is being booked or moved: it isn't in its own way. */
  except?: string
}

/** Any quarter of an hour, chosen on a sheet that says what it would collide with. */
export function CustomTimeSelector({ day, duration, value, onChange, selectionId = '', except = '' }: Props) {
  const take = useEffectEvent(onChange)
  useEffect(() => {
    const listener = eventEmitter.addListener(
      'timeSelected',
      choice => (choice.selectionId ?? '') === selectionId && take(choice.time),
    )
    return () => listener.remove()
  }, [selectionId])

  const text = formatDisplayTime(value) || 'Select a time'
  const open = () =>
    router.push({
      pathname: '/main/(tabs)/to-do/appointment-modals/select-time',
      params: {
        selectedDate: createDateFromParts(day, '').toISOString(),
        serviceDuration: String(duration),
        selectedTime: value,
        selectionId,
        except,
      },
    })
  return (
    <Pressable label={text} onPress={open} style={styles.field}>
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
