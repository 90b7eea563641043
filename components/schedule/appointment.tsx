/*
 * Draws one appointment in the form that the variant asks for: a month entry, a week card, a to-do
 * row or a day card. The service text and color are worked out first, as all four need them; then
 * each variant builds its styles and returns, and the day card is what remains at the end. Details
 * makes the week, to-do and day cards open the appointment, while the month entry hands its date
 * to the parent. State adds the payment or time status to the to-do and day cards.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, type TextStyle, View } from 'react-native'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import { getColorById } from '@/utils/appointment-colors'
import { formatDisplayTime, getDurationMinutes } from '@/utils/dates'
import { firstAndLast } from '@/utils/names'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import {
  createDayViewStyle,
  createMonthViewStyle,
  createToDoStyle,
  createWeekViewStyle,
  shortVisit,
} from './card-styles'

type Card = {
  appointment: AppointmentRecord
  /** The visit is under way. */
  isCurrent?: boolean
  /** The visit is over. */
  isDisabled?: boolean
}

/**
 * The variant decides which other props are allowed, so a countdown can't be given to a week card,
 * and a month entry can't go without onDateChange.
 */
type Props = Card &
  (
    | { variant: 'default'; timeToNextAppointment?: string }
    /** `duration` is in minutes, for a card that shows only part of the visit. */
    | { variant: 'dayView'; timeToNextAppointment?: string; duration?: number }
    | { variant: 'weekView' }
    | { variant: 'month'; onDateChange(day: string): void }
  )

/**
 * Passes on the id alone, so the details screen has to find the appointment by it.
 */
export const openAppointment = (appointmentId: string) =>
  router.navigate({
    pathname: '/main/(tabs)/to-do/appointment-modals/appointment-details',
    params: { appointmentId },
  })

/** An appointment, as each view of the schedule draws it. Pressing it opens its details or, in the month, its day. */
export function Appointment(props: Props) {
  const { appointment, isCurrent = false, isDisabled = false } = props
  const { client, date, start_time, end_time } = appointment
  // isDisabled affects the look and nothing else: the card of a past visit can still be pressed.
  const look = { isCurrent, isDisabled, colorScheme: colorOf(appointment) }
  const service = describeService(appointment)

  if (props.variant === 'month') {
    const styles = createMonthViewStyle(look)
    return (
      <Pressable
        label={`${service}, ${client.full_name}`}
        onPress={() => props.onDateChange(date)}
        style={styles.container}
      >
        <ThemedText numberOfLines={1} maxFontSizeMultiplier={1.1} style={styles.serviceName}>
          {service}
        </ThemedText>
      </Pressable>
    )
  }

  const label = `${formatDisplayTime(start_time)}, ${service}, ${client.full_name}`
  // wordPattern keeps a number with the word before it and lets a line break after a hyphen:
  // "Touch-Up + 2" becomes "Touch-", "Up" and "+ 2". An empty name matches nothing and gives null,
  // which Words accepts.
  if (props.variant === 'weekView') {
    const styles = createWeekViewStyle(look)
    return (
      <Details label={label} id={appointment.id} style={styles.container}>
        <View style={styles.contentContainer}>
          <Words words={service.match(wordPattern)} style={styles.serviceName} />
          <Words words={firstAndLast(client.full_name).split(' ')} style={styles.clientName} />
        </View>
      </Details>
    )
  }

  // The month and week variants have returned by now, which is what lets TypeScript read
  // timeToNextAppointment from the props.
  const state = { isPaid: appointment.paid, isCurrent, countdown: props.timeToNextAppointment }
  if (props.variant === 'default') {
    const styles = createToDoStyle(look)
    return (
      <Details label={label} id={appointment.id} style={styles.container}>
        <View style={styles.contentContainer}>
          <View style={styles.timeContainer}>
            <ThemedText style={styles.time}>{formatDisplayTime(start_time)}</ThemedText>
            <ThemedText style={styles.endTime}>{formatDisplayTime(end_time)}</ThemedText>
          </View>
          <View style={styles.colorDot} />
          <View style={styles.detailsContainer}>
            <ThemedText numberOfLines={1} style={styles.serviceName}>
              {service}
            </ThemedText>
            <ThemedText numberOfLines={1} style={styles.clientName}>
              {client.full_name}
            </ThemedText>
          </View>
          <View style={styles.rightContainer}>
            <State {...state} styles={styles} clockSize={11} />
          </View>
        </View>
      </Details>
    )
  }

  // A given duration wins over the one from the start and end times. If a card shows 20 minutes of
  // a 90-minute visit, 20 decides both the styles and whether a dot separates the service from the
  // client.
  const { duration = getDurationMinutes(start_time, end_time) } = props
  const styles = createDayViewStyle({ ...look, duration })
  return (
    <Details label={label} id={appointment.id} style={styles.container}>
      <View style={styles.contentContainer}>
        <View style={styles.detailsContainer}>
          <ThemedText numberOfLines={1} style={styles.serviceName}>
            {service}
          </ThemedText>
          {duration < shortVisit && <ThemedText style={styles.dotSeparator}>•</ThemedText>}
          <ThemedText numberOfLines={1} style={styles.clientName}>
            {client.full_name}
          </ThemedText>
        </View>
        <View style={styles.statusContainer}>
          <State {...state} styles={styles} clockSize={10} />
        </View>
      </View>
    </Details>
  )
}

/** A word, with a number that follows it. A hyphen may end a line. */
const wordPattern = /(?:[^ -]| (?=\d))+-?|-/g

/** Text for a narrow card. A word that is too long for a line ends in "…" instead of going on in the next. */
const Words = ({ words, style }: { words: string[] | null; style: TextStyle }) => (
  <View style={wordStyles.line}>
    {words?.map((word, place) => (
      <ThemedText
        key={place}
        numberOfLines={1}
        style={[style, wordStyles.word, /.-$/.test(word) && wordStyles.hyphenated]}
      >
        {word}
      </ThemedText>
    ))}
  </View>
)

type DetailsProps = { label: string; id: string; style: object; children: ReactNode }

/**
 * The label stands for the whole card, so it carries the time, service and client, even where the
 * card itself shows less, as in the week.
 */
const Details = ({ label, id, style, children }: DetailsProps) => (
  <Pressable label={label} pressedOpacity={0.65} onPress={() => openAppointment(id)} style={style}>
    {children}
  </Pressable>
)

type StateProps = {
  isPaid: boolean
  isCurrent: boolean
  countdown?: string
  /**
   * The to-do and day styles are both passed here, so each of them has to offer these three
   * entries.
   */
  styles: { checkIcon: object; timerIcon: object; timerText: object }
  clockSize: number
}

/** Says whether the visit is paid, under way or next, whichever is true first. */
function State({ isPaid, isCurrent, countdown, styles, clockSize }: StateProps) {
  // The order matters: a paid visit that is under way shows the check mark and not "Now", and a
  // countdown is left out in both cases.
  if (isPaid) return <Feather name="check-circle" size={16} style={styles.checkIcon} aria-label="Paid" />
  if (isCurrent) return <ThemedText style={styles.timerText}>Now</ThemedText>
  // Covers an empty countdown as well as a missing one, so the clock doesn't appear without a
  // text.
  if (!countdown) return null
  return (
    <>
      <Feather name="clock" size={clockSize} style={styles.timerIcon} />
      <ThemedText style={styles.timerText}>{countdown}</ThemedText>
    </>
  )
}

/** The name of the package, or of the first service and how many more there are. */
function describeService({ service }: AppointmentRecord): string {
  if (service.type === 'Package') return service.data.name
  // Three services starting with "Cut" give "Cut + 2", and "Cut" alone gives "Cut". An empty list
  // or a first service without a name gives "Unnamed Service".
  const [first, ...others] = service.data
  return `${first?.name || 'Unnamed Service'}${others.length ? ` + ${others.length}` : ''}`
}

function colorOf({ service }: AppointmentRecord) {
  // The first entry sets the color for the whole visit, however many there are. With no entries,
  // getColorById is called with undefined.
  const [booked] = entriesOf(service)
  return getColorById(booked?.appointment_color)
}

/**
 * The margin stands in for the spaces lost in splitting. A word ending in a hyphen drops it, so
 * that "Touch-" and "Up" join up, while a hyphen on its own keeps it. The maximum width is what
 * makes an overlong word get cut off within its line.
 */
const wordStyles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap' },
  word: { maxWidth: '100%', marginRight: 3 },
  hyphenated: { marginRight: 0 },
})
