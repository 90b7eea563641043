import Feather from '@expo/vector-icons/Feather'
import { format } from 'date-fns/format'
import { Fragment, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { findOpenDay } from '@/utils/business-hours'
import { createDateFromParts, formatDisplayTime, formatTimeForDB } from '@/utils/dates'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { CustomTimeSelector } from './custom-time-selector'
import { TimesFailed } from './times-failed'
import { useAvailability } from './use-availability'

type Props = {
  /** "yyyy-MM-dd" */
  day: string
  /** In minutes; 0 while no service is chosen. */
  duration: number
  /** "HH:mm:ss"; empty for none. */
  value: string
  onChange(time: string): void
  /** The id or draft key of the appointment being booked or moved. Its own time counts as free. */
  except?: string
}

/** Lets her choose when an appointment begins: at a free time within her hours, or at any other time. */
export function AppointmentTimeSlots({ day, duration, value, onChange, except }: Props) {
  const availability = useAvailability({ date: day, duration, except })
  if (availability.state === 'failed') return <TimesFailed onRetry={availability.recalculate} />
  if (availability.state === 'loading' && duration > 0) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator size="small" color={Colors.primary} />
        <ThemedText type="hint" style={styles.note}>
          Loading available times...
        </ThemedText>
      </View>
    )
  }

  const slots = availability.availabilitySlots ?? []
  const isOpen = findOpenDay(availability.businessHours ?? {}, format(createDateFromParts(day, ''), 'EEEE'))
  const chosen = value.slice(0, 5)
  const choose = (time: string) => onChange(formatTimeForDB(time))
  return (
    <View style={styles.times}>
      <CustomTimeSelector
        day={day}
        // Until a service is chosen, a quarter of an hour has to be free.
        duration={duration || 15}
        value={value}
        onChange={choose}
        except={except}
      />
      {slots.length > 0 ? (
        // With the new key, both groups fold up again when she changes the day or the length.
        <Fragment key={`${day} ${duration}`}>
          <Group
            title="Morning"
            icon="sunrise"
            slots={slots.filter(time => time < '12:00')}
            chosen={chosen}
            onChoose={choose}
          />
          <Group
            title="Afternoon"
            icon="sun"
            slots={slots.filter(time => time >= '12:00')}
            chosen={chosen}
            onChoose={choose}
          />
        </Fragment>
      ) : (
        <ThemedText type="hint" style={styles.note}>
          {duration === 0
            ? 'Please select a service first.'
            : isOpen
              ? 'No availability left within business hours'
              : 'No business hours scheduled for this day'}
        </ThemedText>
      )}
    </View>
  )
}

type GroupProps = {
  title: string
  icon: FeatherName
  slots: string[]
  chosen: string
  onChoose(time: string): void
}

const shownAtOnce = 10

function Group({ title, icon, slots, chosen, onChoose }: GroupProps) {
  const [isExpanded, setExpanded] = useState<boolean>()
  if (!slots.length) return null
  // Until she folds it up herself, the group unfolds for a chosen time that would be hidden, and then stays so.
  if (isExpanded === undefined && slots.indexOf(chosen) >= shownAtOnce) setExpanded(true)
  return (
    <View role="radiogroup" aria-label={title} style={styles.group}>
      <View style={styles.heading}>
        <Feather name={icon} size={16} color={Colors.icon} />
        <ThemedText type="small">{title}</ThemedText>
      </View>
      <View style={styles.slots}>
        {(isExpanded ? slots : slots.slice(0, shownAtOnce)).map(time => {
          const isChosen = time === chosen
          return (
            <Pressable
              key={time}
              role="radio"
              label={formatDisplayTime(time)}
              checked={isChosen}
              haptic
              onPress={() => onChoose(time)}
              style={[styles.slot, isChosen && styles.chosen]}
            >
              <ThemedText
                type="label"
                color={isChosen ? 'background' : undefined}
                weight={isChosen ? 'bold' : '500'}
              >
                {formatDisplayTime(time)}
              </ThemedText>
            </Pressable>
          )
        })}
      </View>
      {slots.length > shownAtOnce && (
        <Pressable
          label={isExpanded ? 'Show less' : 'View more'}
          repeats
          onPress={() => setExpanded(!isExpanded)}
          style={styles.more}
        >
          <ThemedText type="small" color="primaryDark" weight="600">
            {isExpanded ? 'Show less' : 'View more'}
          </ThemedText>
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  loading: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s, padding: spacing.l },
  times: { gap: spacing.m },
  note: { textAlign: 'center' },
  group: { gap: spacing.s },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  slots: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  slot: {
    // Three in a row, with room for the gaps between them.
    flexBasis: '30%',
    flexGrow: 1,
    maxWidth: '32%',
    minHeight: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  chosen: { backgroundColor: Colors.textPrimary },
  more: { minHeight: touchSize, alignItems: 'center', justifyContent: 'center' },
})
