/*
 * Shows one delivery log, chosen by the id in the route, together with the appointment it
 * concerns. The id is checked first, then the log is read, and only a loaded log that names an
 * appointment leads to a second read. The two reads fail separately: if the appointment can't be
 * loaded, the message details stay on screen and that card offers its own retry.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { deliveryLogQuery } from '@/hooks/data/delivery-logs'
import { useUserId } from '@/hooks/data/user'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import { createDateFromParts } from '@/utils/dates'
import { formatMoney, fromDollars } from '@/utils/money'
import { isUuid } from '@/utils/records'
import { CalendarButton } from '../ui/buttons/calendar-button'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { IconCircle } from '../ui/surfaces/icon-circle'
import { TitledCard } from '../ui/surfaces/titled-card'
import { Fact } from '../ui/text/fact'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import {
  formatDateTime,
  formatRecipientForDisplay,
  getSimplifiedLogTitle,
  getStatusColor,
  getStatusLabel,
  getStatusTextColor,
} from './delivery-log'
import { channelIcon } from './log-card'

/** A message to a client, with the appointment it is about. */
export function CommunicationStatusDetailScreen() {
  // The id comes from the route, so it may be missing or malformed. Checking it here means
  // StoredLog, and with it the query, is mounted only with a well-formed id.
  const { logId } = useLocalSearchParams<{ logId?: string }>()
  return isUuid(logId) ? <StoredLog id={logId} /> : <NotFound />
}

/**
 * Serves both an id that isn't a UUID and a valid one for which the query returns null.
 */
const NotFound = () => (
  <View style={styles.centre}>
    <EmptyState
      icon="mail"
      title="Delivery Details"
      text="We couldn't load this log. Try opening it again."
    />
  </View>
)

function StoredLog({ id }: { id: string }) {
  const { data: log, error, refetch } = useQuery(deliveryLogQuery(useUserId(), id))
  // A loaded log is shown even if a later refetch fails, because the data is tested before the
  // error.
  if (log) return <Details log={log} />
  // Null means the read succeeded and found nothing, whereas undefined means there is no answer
  // yet. Merging the two tests would show a missing log as loading forever.
  if (log === null) return <NotFound />
  if (!error) return <Loading />
  return (
    <View style={styles.centre}>
      <LoadFailed error={error} onRetry={refetch} />
    </View>
  )
}

function Details({ log }: { log: DeliveryLog }) {
  const { bottom } = useSafeAreaInsets()
  const { channel, status, created_at, subject, notification_type, appointment_id, error_message } = log
  // The pill appends two hex digits to this colour as opacity: 22 gives about 13% for the fill and
  // 55 about 33% for the border. This needs colours written as six hex digits; a named or rgb()
  // colour would become invalid.
  const color = getStatusColor(status)
  // The appointment card is always present. Without an appointment id it shows a Visit without
  // data and leaves out the calendar button, since there is nothing to open. The error card
  // appears only when the log has an error text.
  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}
    >
      <TitledCard>
        <View style={styles.head}>
          <IconCircle icon={channelIcon[channel]} />
          <View style={styles.words}>
            <ThemedText role="heading" type="defaultSemiBold">
              {getSimplifiedLogTitle(log)}
            </ThemedText>
            <ThemedText type="hint">{formatDateTime(created_at) ?? '—'}</ThemedText>
          </View>
          <StatusPill
            label={getStatusLabel(status)}
            color={getStatusTextColor(status)}
            fill={`${color}22`}
            border={`${color}55`}
          />
        </View>
      </TitledCard>
      <TitledCard title="Message" inCapitals>
        <Fact label="Recipient" value={formatRecipientForDisplay(log)} />
        <Fact label="Subject" value={subject} />
        <Fact label="Type" value={notification_type && getStatusLabel(notification_type)} />
        <Fact label="Appointment ID" value={appointment_id?.toString()} />
      </TitledCard>
      <TitledCard title="Appointment" inCapitals>
        {appointment_id === null ? (
          <Visit />
        ) : (
          <>
            <StoredVisit id={String(appointment_id)} />
            <CalendarButton
              kind="secondary"
              label="Open in calendar"
              appointmentId={String(appointment_id)}
              opensDetails
            />
          </>
        )}
      </TitledCard>
      {error_message && (
        <TitledCard title="Error" inCapitals>
          <ThemedText type="label" color="error">
            {error_message}
          </ThemedText>
        </TitledCard>
      )}
    </ScrollView>
  )
}

/**
 * A separate component, so that the appointment is requested only when the log has an id for it; a
 * hook in Details couldn't be called conditionally.
 */
function StoredVisit({ id }: { id: string }) {
  const { data: appointment, error, refetch } = useAppointment(id)
  // Only undefined counts as unanswered. A null appointment passes on to Visit, which accepts it
  // and leaves the facts without values.
  if (appointment === undefined) {
    if (error) return <LoadFailed error={error} onRetry={refetch} />
    return <ThemedText type="hint">Loading appointment details…</ThemedText>
  }
  return <Visit appointment={appointment} />
}

function formatServiceSummary({ service }: AppointmentRecord): string {
  // An empty name turns into an empty array, which flatMap drops, so no stray comma is left:
  // 'Cut', '' and 'Colour' give "Cut, Colour".
  const names = (services: { name: string }[]) => services.flatMap(({ name }) => name || []).join(', ')
  // The type decides the shape of data: a package holds a name and its services, anything else is
  // a plain list of services.
  if (service.type !== 'Package') return names(service.data)
  const { name, services } = service.data
  // A package "Bridal" with Cut and Colour reads "Bridal (Package) • Cut, Colour". If none of its
  // services has a name, the empty part is filtered out and the bullet goes with it.
  return [`${name} (Package)`, names(services)].filter(Boolean).join(' • ')
}

/**
 * Each value is guarded by the appointment itself, not by the field shown, so a price of 0 is
 * still formatted as money.
 */
function Visit({ appointment }: { appointment?: AppointmentRecord | null }) {
  // The stored date and time are separate parts. They are joined into one Date, then passed on as
  // an ISO string because formatDateTime takes text.
  const start = appointment && createDateFromParts(appointment.date, appointment.start_time)
  return (
    <>
      <Fact label="Client" value={appointment?.client.full_name} />
      <Fact label="Scheduled" value={start && formatDateTime(start.toISOString())} />
      <Fact label="Services" value={appointment && formatServiceSummary(appointment)} />
      <Fact label="Price" value={appointment && formatMoney(fromDollars(appointment.price))} />
    </>
  )
}

/**
 * The screen's bottom padding is missing here because it depends on the safe area, which is known
 * only while rendering.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.cardHighlight },
  centre: { flex: 1, justifyContent: 'center' },
  content: {
    ...column,
    paddingHorizontal: spacing.l,
    gap: spacing.m,
    paddingTop: spacing.l,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  words: { flex: 1 },
})
