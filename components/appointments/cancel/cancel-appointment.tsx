/*
 * Draws the form that cancels an appointment, from its id to the submitted reason. The id leads to
 * the loaded record, and only a record leads to the form; a missing id or a null record ends in
 * the same notice. `useCancel` owns the form values, the client notice and the submission, and the
 * form here reads them and passes changes back. The reason field and the chips write the same
 * value, so the two can't disagree. Cancelling stays blocked until there is a reason and the
 * notice has been judged.
 */
import Feather from '@expo/vector-icons/Feather'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { formatDisplayDate, formatDisplayTime } from '@/utils/dates'
import type { FeatherName } from '../../ui/buttons/button'
import { Chip } from '../../ui/buttons/chip'
import { Input } from '../../ui/fields/input'
import { FormScreen } from '../../ui/forms/form-screen'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { ThemedText } from '../../ui/text/themed-text'
import { ClientNoticeSwitch } from '../client-notice'
import { KeptMoney } from '../kept-money'
import { NoAppointment } from '../no-appointment'
import { CancelFooter } from './cancel-footer'
import { useCancel } from './use-cancel'

/** Cancels an appointment. She gives a reason, and can have it sent to the client. */
export function CancelAppointment() {
  const id = useAppointmentId()
  // `Opened` is a component of its own so that its query hook runs only with an id.
  return id ? <Opened id={id} /> : <NoAppointment />
}

function Opened({ id }: { id: string }) {
  // Undefined data means no answer yet or a failed load, null means there is no such appointment.
  const { data: appointment, isError, refetch } = useAppointment(id)
  if (appointment === null) return <NoAppointment />
  // Data is checked before `isError`, so a record already at hand keeps the form open if a later
  // reload fails.
  if (appointment) return <CancelForm appointment={appointment} />
  return <View style={styles.body}>{isError ? <LoadFailed onRetry={refetch} /> : <LoadingRows />}</View>
}

/**
 * Each text is both the React key of its chip and the value the chip writes into the reason, so no
 * two may be equal.
 */
const reasons = ['Client requested', 'Scheduling conflict', 'Emergency / sick', 'Weather / travel']

function CancelForm({ appointment }: { appointment: AppointmentRecord }) {
  const { form, notice, cancel, isTried } = useCancel(appointment)
  // The raw text, which may have spaces at its ends. The footer trims it for the blank check, so
  // spaces alone leave the button disabled. The chips compare it exactly: after a tap on "Client
  // requested" that chip is checked, and typing one more letter unchecks it.
  const { reason } = form.values
  // After a lost answer she can try again, since the client may not have been told yet.
  if (appointment.status === 'cancelled' && !isTried && !form.isResumed) {
    // Without `isTried`, a record that turns to cancelled during her own attempt would swap the
    // form for this message in mid-save.
    return <EmptyState icon="x-circle" title="This appointment has already been cancelled." />
  }
  return (
    <FormScreen
      isResting={form.isSaving}
      footer={
        <CancelFooter
          // She should see whether the client will be told before she cancels.
          disabled={reason.trim() === '' || !notice.isJudged}
          busy={form.isSaving}
          onPress={cancel}
        />
      }
    >
      <Summary appointment={appointment} />
      <KeptMoney appointment={appointment} />
      <View style={styles.card}>
        <ClientNoticeSwitch
          notice={notice}
          title="Notify client"
          description="Send an email/text with the cancellation reason."
          impossible="Notifications disabled: no email on file and SMS unavailable (disabled in your settings or low balance)."
        />
      </View>
      <View style={styles.card}>
        <View style={[styles.line, styles.wrapping]}>
          <ThemedText type="defaultSemiBold">Reason for cancelling</ThemedText>
          <ThemedText type="small" color="error">
            * Required
          </ThemedText>
        </View>
        <ThemedText type="small">
          This will be sent to your client to explain why their appointment is being cancelled.
        </ThemedText>
        <Input
          label="Reason for cancelling"
          placeholder="Add a short reason..."
          multiline
          onCard
          numberOfLines={4}
          value={reason}
          onChangeText={text => form.change({ reason: text })}
        />
        <View role="radiogroup" aria-label="Common reasons" style={styles.chips}>
          {reasons.map(text => (
            <Chip
              key={text}
              role="radio"
              label={text}
              checked={text === reason}
              onPress={() => form.change({ reason: text })}
            />
          ))}
        </View>
      </View>
      {form.isSaving && (
        <View style={styles.line}>
          <ActivityIndicator size="small" color={Colors.primary} />
          <ThemedText type="hint">Cancelling appointment...</ThemedText>
        </View>
      )}
    </FormScreen>
  )
}

function Summary({ appointment }: { appointment: AppointmentRecord }) {
  const { date, start_time, end_time, client, service } = appointment
  // The icon name is also the React key below, so a new line needs an icon that isn't in the list
  // yet.
  const lines: [FeatherName, string][] = [
    ['calendar', formatDisplayDate(date)],
    ['clock', `${formatDisplayTime(start_time)} - ${formatDisplayTime(end_time)}`],
    ['user', client.full_name],
    ['briefcase', `${service.type} booking`],
  ]
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <View style={styles.badge}>
          <Feather name="slash" size={18} color={Colors.error} />
        </View>
        <ThemedText type="defaultSemiBold">Appointment Details</ThemedText>
      </View>
      {lines.map(([icon, text]) => (
        <View key={icon} style={styles.line}>
          <Feather name={icon} size={16} color={Colors.textSecondary} />
          <ThemedText type="body" style={styles.detail}>
            {text}
          </ThemedText>
        </View>
      ))}
    </View>
  )
}

/**
 * The badge's radius of 17 is half its width and height of 34, which makes it a circle. Its
 * background appends the hex pair 1A, 26 of 255 or about 10% opacity, so `Colors.error` has to be
 * a six-digit hex colour.
 */
const styles = StyleSheet.create({
  body: { paddingHorizontal: spacing.l },
  card: {
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  wrapping: { flexWrap: 'wrap' },
  badge: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: `${Colors.error}1A`,
  },
  detail: { flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
