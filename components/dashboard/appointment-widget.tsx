import { format } from 'date-fns/format'
import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { radius, spacing } from '@/constants/layout'
import { lightScheme } from '@/constants/page/light-scheme'
import { dayOf, useAppointments, withoutRequests } from '@/hooks/data/appointments'
import { useMinute } from '@/hooks/use-minute'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { formatDateForDB, formatDisplayTime } from '@/utils/dates'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { currentAndNext, greetingAt } from './today'

/** Who is with her now and who comes next. */
export function AppointmentWidget() {
  const now = useMinute()
  return (
    <View style={styles.card}>
      <View style={styles.date}>
        <ThemedText type="label" weight="600" style={styles.dateText}>
          {format(now, 'MMM')}
        </ThemedText>
        <ThemedText style={styles.dayOfMonth}>{format(now, 'd')}</ThemedText>
        <ThemedText type="small" style={styles.dateText}>
          {format(now, 'EEEE')}
        </ThemedText>
      </View>
      <View style={styles.day}>
        <ThemedText role="heading" type="subtitle">
          {greetingAt(now)}
        </ThemedText>
        <Day now={now} />
      </View>
    </View>
  )
}

function Day({ now }: { now: Date }) {
  const { data: appointments, isError, isFetching, refetch } = useAppointments(dayOf(now), withoutRequests)
  if (appointments) {
    const { current, next } = currentAndNext(appointments, now)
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
      <ThemedText type="heading">Your appointments could not be loaded</ThemedText>
      <Button kind="dark" label="Try again" busy={isFetching} onPress={refetch} style={styles.button} />
    </>
  )
}

const schedule = '/main/(tabs)/to-do'

const FreeTime = ({ day }: { day: Date }) => (
  <>
    <View>
      <ThemedText type="heading">Nothing on the books</ThemedText>
      <ThemedText type="paragraph">Enjoy the free time!</ThemedText>
    </View>
    <AddButton label="Add one" day={day} />
  </>
)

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
  const { name } = (service.type === 'Package' ? service.data : service.data[0]) ?? {}
  const time = formatDisplayTime(start_time)
  const params = { focusDate: date, focusTime: start_time, appointmentId: id }
  return (
    <View role="listitem">
      <Pressable
        haptic
        label={[isCurrent && 'Now', client.full_name, time, name].filter(Boolean).join(', ')}
        onPress={() => openPath(schedule, { params })}
        style={[styles.row, isCurrent && styles.currentRow]}
      >
        <View style={[styles.bar, isCurrent && styles.currentBar]} />
        <View style={styles.texts}>
          {isCurrent && (
            <ThemedText type="caption" weight="700" style={styles.now}>
              Now
            </ThemedText>
          )}
          <ThemedText numberOfLines={2} type="heading" style={isCurrent && styles.currentClient}>
            {client.full_name}
          </ThemedText>
          <ThemedText numberOfLines={1} type="paragraph">
            <ThemedText type="body" weight="600">
              {time}
            </ThemedText>{' '}
            · {name}
          </ThemedText>
        </View>
      </Pressable>
    </View>
  )
}

const Loading = () => (
  <View role="progressbar" aria-label="Loading" style={styles.list}>
    {['first', 'second'].map(row => (
      <View key={row} style={styles.row}>
        <View style={styles.bar} />
        <View style={styles.texts}>
          <View style={[styles.line, styles.longLine]} />
          <View style={styles.line} />
        </View>
      </View>
    ))}
  </View>
)

const { primary, wallpaperPrimary, accent } = lightScheme

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: spacing.l,
    padding: spacing.l,
    borderRadius: radius.xl,
    backgroundColor: `${wallpaperPrimary}14`,
  },
  date: {
    alignSelf: 'flex-start',
    minWidth: 86,
    alignItems: 'center',
    paddingHorizontal: spacing.xs,
    paddingVertical: spacing.m,
    borderRadius: radius.l,
    backgroundColor: accent,
  },
  dateText: { color: primary },
  dayOfMonth: { fontSize: 36, lineHeight: 42, fontWeight: '700', color: primary },
  day: { flex: 1, gap: spacing.m },
  list: { gap: spacing.m },
  row: { flexDirection: 'row', gap: spacing.m },
  // The margin makes up for the padding, so that the bar lines up with the others.
  currentRow: {
    marginHorizontal: -spacing.s,
    padding: spacing.s,
    borderRadius: radius.m,
    backgroundColor: `${primary}08`,
  },
  bar: { width: 3, borderRadius: 2, backgroundColor: primary, opacity: 0.4 },
  currentBar: { opacity: 1 },
  texts: { flex: 1 },
  now: { letterSpacing: 1, textTransform: 'uppercase', color: primary },
  currentClient: { fontSize: 22, lineHeight: 28, fontWeight: '700' },
  line: { width: '50%', height: 12, marginVertical: 5, borderRadius: radius.s, backgroundColor: accent },
  longLine: { width: '80%' },
  button: { alignSelf: 'flex-start' },
})
