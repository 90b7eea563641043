import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { type PropsWithChildren, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { columnWidth, fontSize, spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { deliveryLogQuery } from '@/hooks/data/delivery-logs'
import { useUserId } from '@/hooks/data/user'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { DeliveryLog } from '@/services/messages/delivery-logs'
import { createDateFromParts } from '@/utils/dates'
import { formatMoney, fromDollars } from '@/utils/money'
import { Button } from '../ui/button'
import { EmptyState } from '../ui/empty-state'
import { IconCircle } from '../ui/icon-circle'
import { LoadFailed } from '../ui/load-failed'
import { Loading } from '../ui/loading'
import { StatusPill } from '../ui/status-pill'
import { ThemedText } from '../ui/themed-text'
import { TitledCard } from '../ui/titled-card'
import { formatDateTime, formatRecipientForDisplay, getStatusColor, getStatusLabel } from './delivery-log'
import { channelIcon } from './log-card'

const isId = (text = '') => /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text)

/** One message to a client, with the appointment that it is about. */
export function CommunicationStatusDetailScreen() {
  const { logId } = useLocalSearchParams<{ logId?: string }>()
  return logId && isId(logId) ? <StoredLog id={logId} /> : <NotFound />
}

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
  if (log) return <Details log={log} />
  if (log === null) return <NotFound />
  if (!error) return <Loading />
  return (
    <View style={styles.centre}>
      <LoadFailed error={error} onRetry={refetch} />
    </View>
  )
}

function Details({ log }: { log: DeliveryLog }) {
  const top = useHeaderHeight()
  const { bottom } = useSafeAreaInsets()
  const { channel, status, created_at, subject, notification_type, appointment_id, error_message } = log
  const color = getStatusColor(status)
  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[
        styles.content,
        { paddingTop: top + spacing.l, paddingBottom: bottom + spacing.xl },
      ]}
    >
      <TitledCard>
        <View style={styles.head}>
          <IconCircle icon={channelIcon[channel]} />
          <View style={styles.words}>
            <ThemedText role="heading" style={styles.title}>
              {channel === 'sms' ? 'SMS Reminder' : 'Email Notification'}
            </ThemedText>
            <ThemedText style={styles.label}>{formatDateTime(created_at) ?? '—'}</ThemedText>
          </View>
          <StatusPill
            label={getStatusLabel(status)}
            color={color}
            fill={`${color}22`}
            border={`${color}55`}
          />
        </View>
      </TitledCard>
      <TitledCard title="Message">
        <Row label="Recipient">{formatRecipientForDisplay(log)}</Row>
        <Row label="Subject">{subject}</Row>
        <Row label="Type">{notification_type}</Row>
        <Row label="Appointment ID">{appointment_id?.toString()}</Row>
      </TitledCard>
      <TitledCard title="Appointment">
        {appointment_id === null ? <Visit /> : <StoredVisit id={String(appointment_id)} />}
      </TitledCard>
      {error_message && (
        <TitledCard title="Error">
          <ThemedText style={styles.error}>{error_message}</ThemedText>
        </TitledCard>
      )}
    </ScrollView>
  )
}

const Row = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.row}>
    <ThemedText style={styles.label}>{label}</ThemedText>
    <ThemedText selectable style={styles.value}>
      {children || '—'}
    </ThemedText>
  </View>
)

function StoredVisit({ id }: { id: string }) {
  const { data: appointment, error, refetch } = useAppointment(id)
  const [isOpening, setOpening] = useState(false)
  const openInCalendar = async () => {
    setOpening(true)
    const found = appointment ?? (await refetch()).data
    setOpening(false)
    // Without the appointment she still comes to her schedule.
    router.navigate({
      pathname: '/main/(tabs)/to-do',
      params: found ? { focusDate: found.date, focusTime: found.start_time, appointmentId: id } : {},
    })
  }
  return (
    <>
      {appointment !== undefined ? (
        <Visit appointment={appointment} />
      ) : error ? (
        <LoadFailed error={error} onRetry={refetch} />
      ) : (
        <ThemedText style={styles.label}>Loading appointment details…</ThemedText>
      )}
      <Button
        kind="secondary"
        icon="calendar"
        label="Open in calendar"
        haptic
        busy={isOpening}
        onPress={openInCalendar}
      />
    </>
  )
}

function formatServiceSummary({ service }: AppointmentRecord): string {
  const names = (services: { name: string }[]) => services.flatMap(({ name }) => name || []).join(', ')
  if (service.type !== 'Package') return names(service.data)
  const { name, services } = service.data
  return [`${name} (Package)`, names(services)].filter(Boolean).join(' • ')
}

function Visit({ appointment }: { appointment?: AppointmentRecord | null }) {
  const start = appointment && createDateFromParts(appointment.date, appointment.start_time)
  return (
    <>
      <Row label="Client">{appointment?.client.full_name}</Row>
      <Row label="Scheduled">{start && formatDateTime(start.toISOString())}</Row>
      <Row label="Services">{appointment && formatServiceSummary(appointment)}</Row>
      <Row label="Price">{appointment && formatMoney(fromDollars(appointment.price))}</Row>
    </>
  )
}

const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.cardHighlight },
  centre: { flex: 1, justifyContent: 'center' },
  content: {
    width: '100%',
    maxWidth: columnWidth,
    alignSelf: 'center',
    paddingHorizontal: spacing.l,
    gap: spacing.m,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  words: { flex: 1 },
  title: { fontSize: fontSize.text, lineHeight: 22, fontWeight: '600' },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.l },
  label: { fontSize: fontSize.label, lineHeight: 20, color: Colors.textSecondary },
  value: { flexShrink: 1, fontSize: fontSize.label, lineHeight: 20, textAlign: 'right' },
  error: { fontSize: fontSize.label, lineHeight: 20, color: Colors.error },
})
