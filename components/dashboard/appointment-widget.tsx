/*
 * Draws the dashboard's card for today: the date, a greeting, and the current and next
 * appointments. One clock value from useMinute feeds all of them, so they change together as time
 * passes. The day's part chooses between visits, free time, loading and failure, and its visits
 * and add buttons open the same schedule path with different params.
 */
import { format } from 'date-fns/format'
import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg'
import { openPath } from '@/actions/open-path'
import { radius, spacing } from '@/constants/layout'
import { dayOf, useAppointments, withoutRequests } from '@/hooks/data/appointments'
import { useDashboardColors } from '@/hooks/use-dashboard-colors'
import { useMinute } from '@/hooks/use-minute'
import { type AppointmentRecord, unknownPackage, unknownService } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import { formatDateForDB, formatDisplayTime } from '@/utils/dates'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { currentAndNext, greetingAt } from './today'

/** Who is with her now and who comes next. */
export function AppointmentWidget() {
  // Read once here and handed down. If the parts read the clock themselves, the date and the
  // visits could disagree around midnight.
  const now = useMinute()
  const { background, shade, text, tile, tileText } = useDashboardColors()
  return (
    <View style={[styles.card, { backgroundColor: background }]}>
      <Shade color={shade} />
      <View style={[styles.date, { backgroundColor: tile }]}>
        <ThemedText type="label" weight="600" style={{ color: tileText }}>
          {format(now, 'MMM')}
        </ThemedText>
        <ThemedText style={[styles.dayOfMonth, { color: tileText }]}>{format(now, 'd')}</ThemedText>
        <ThemedText type="small" style={{ color: tileText }}>
          {format(now, 'EEEE')}
        </ThemedText>
      </View>
      <View style={styles.day}>
        <ThemedText role="heading" type="subtitle" style={{ color: text }}>
          {greetingAt(now)}
        </ThemedText>
        <Day now={now} />
      </View>
    </View>
  )
}

/** Darkens or lightens the edges of the card a little. */
function Shade({ color }: { color: string }) {
  // SVG refers to a gradient by id, so a generated one keeps two cards from using each other's.
  // The gradient is clear in the middle and reaches 8% opacity at the edges.
  const id = useId()
  return (
    <Svg width="100%" height="100%" pointerEvents="none" style={StyleSheet.absoluteFill}>
      <Defs>
        <RadialGradient id={id}>
          <Stop offset={0} stopColor={color} stopOpacity={0} />
          <Stop offset={1} stopColor={color} stopOpacity={0.08} />
        </RadialGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  )
}

/**
 * Data is looked at before the error, so appointments that are there stay visible even if isError
 * is set as well. Without data, the loading rows show until there is an error, and then a button
 * to try again.
 */
function Day({ now }: { now: Date }) {
  const { data: appointments, isError, isFetching, refetch } = useAppointments(dayOf(now), withoutRequests)
  const { text: color } = useDashboardColors()
  if (appointments) {
    const { current, next } = currentAndNext(appointments, now)
    // The current visit comes first if there is one. The objects are passed on uncopied, which the
    // comparison with current below needs in order to mark the right row. The button to add
    // another shows only beside a single visit: none gives the free time text, and two or more
    // leave it out.
    const visits = [...(current ? [current] : []), ...next]
    if (!visits.length) return <FreeTime day={now} />
    return (
      <>
        <View role="list" style={styles.list}>
          {visits.map(one => (
            <Visit key={one.id} appointment={one} isCurrent={one === current} />
          ))}
        </View>
        {visits.length === 1 && <AddButton label="Add another" day={now} />}
      </>
    )
  }
  if (!isError) return <Loading />
  return (
    <>
      <ThemedText type="heading" style={{ color }}>
        Your appointments could not be loaded
      </ThemedText>
      <Button kind="dark" label="Try again" busy={isFetching} onPress={refetch} style={styles.button} />
    </>
  )
}

/**
 * Both adding and viewing lead here. The params decide which: openAdd with a date, or an
 * appointment's id with its date and time.
 */
const schedule = '/main/(tabs)/to-do'

function FreeTime({ day }: { day: Date }) {
  const { text: color } = useDashboardColors()
  return (
    <>
      <View>
        <ThemedText type="heading" style={{ color }}>
          Nothing on the books
        </ThemedText>
        <ThemedText type="paragraph" style={{ color }}>
          Enjoy the free time!
        </ThemedText>
      </View>
      <AddButton label="Add one" day={day} />
    </>
  )
}

/**
 * The day travels as text in the params, and openAdd is the text '1' and not a boolean, because
 * route params are strings.
 */
const AddButton = ({ label, day }: { label: string; day: Date }) => (
  <Button
    kind="secondary"
    icon="plus"
    haptic
    label={label}
    onPress={() => openPath(schedule, { params: { openAdd: '1', initialDate: formatDateForDB(day) } })}
    style={styles.button}
  />
)

/** Pressing a visit opens its details in the schedule. */
function Visit({ appointment, isCurrent }: { appointment: AppointmentRecord; isCurrent: boolean }) {
  const { id, client, service, date, start_time } = appointment
  const { text: color } = useDashboardColors()
  // Just the first booked entry is named, even if the appointment has several. There may be none,
  // hence the optional chaining below.
  const [booked] = entriesOf(service)
  const isUnknown = booked?.name === unknownService.name || booked?.name === unknownPackage.name
  // The placeholder names for an unknown service or package, an empty name and a missing entry all
  // end up as the same readable text.
  const name = (!isUnknown && booked?.name) || 'Unspecified Service'
  const time = formatDisplayTime(start_time)
  const params = { focusDate: date, focusTime: start_time, appointmentId: id }
  // The spoken label joins the parts with commas, and filter drops "Now" for visits that aren't
  // current. The current row's background appends 08 to the colour as its alpha, about 3% opacity,
  // so the dashboard's text colour has to be a six-digit hex value.
  return (
    <View role="listitem">
      <Pressable
        haptic
        label={[isCurrent && 'Now', client.full_name, time, name].filter(Boolean).join(', ')}
        onPress={() => openPath(schedule, { params })}
        style={[styles.row, isCurrent && [styles.currentRow, { backgroundColor: `${color}08` }]]}
      >
        <View style={[styles.bar, { backgroundColor: color }, isCurrent && styles.currentBar]} />
        <View style={styles.texts}>
          {isCurrent && (
            <ThemedText type="caption" weight="700" style={[styles.now, { color }]}>
              Now
            </ThemedText>
          )}
          <ThemedText numberOfLines={2} type="heading" style={[{ color }, isCurrent && styles.currentClient]}>
            {client.full_name}
          </ThemedText>
          <ThemedText numberOfLines={1} type="paragraph" style={{ color }}>
            <ThemedText type="body" weight="600" style={{ color }}>
              {time}
            </ThemedText>{' '}
            · {name}
          </ThemedText>
        </View>
      </Pressable>
    </View>
  )
}

function Loading() {
  const { text, tile } = useDashboardColors()
  return (
    <View role="progressbar" aria-label="Loading" style={styles.list}>
      {['first', 'second'].map(row => (
        <View key={row} style={styles.row}>
          <View style={[styles.bar, { backgroundColor: text }]} />
          <View style={styles.texts}>
            <View style={[styles.line, styles.longLine, { backgroundColor: tile }]} />
            <View style={[styles.line, { backgroundColor: tile }]} />
          </View>
        </View>
      ))}
    </View>
  )
}

/**
 * A placeholder line takes 22 in height, 12 plus a margin of 5 above and below, to come near a
 * line of text. overflow on the card clips the shade to its rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: spacing.l,
    padding: spacing.l,
    borderRadius: radius.xl,
    overflow: 'hidden',
  },
  date: {
    alignSelf: 'flex-start',
    minWidth: 86,
    alignItems: 'center',
    paddingHorizontal: spacing.xs,
    paddingVertical: spacing.m,
    borderRadius: radius.l,
  },
  dayOfMonth: { fontSize: 36, lineHeight: 42, fontWeight: '700' },
  day: { flex: 1, gap: spacing.m },
  list: { gap: spacing.m },
  row: { flexDirection: 'row', gap: spacing.m },
  // The margin makes up for the padding, so that the bar lines up with the others.
  currentRow: {
    marginHorizontal: -spacing.s,
    padding: spacing.s,
    borderRadius: radius.m,
  },
  bar: { width: 3, borderRadius: 2, opacity: 0.4 },
  currentBar: { opacity: 1 },
  texts: { flex: 1 },
  now: { letterSpacing: 1, textTransform: 'uppercase' },
  currentClient: { fontSize: 22, lineHeight: 28, fontWeight: '700' },
  line: { width: '50%', height: 12, marginVertical: 5, borderRadius: radius.s },
  longLine: { width: '80%' },
  button: { alignSelf: 'flex-start' },
})
