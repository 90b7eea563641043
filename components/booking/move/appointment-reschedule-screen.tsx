/*
 * Renders the form that moves one booked appointment. The day and time she picks are kept here as
 * state: the calendar and the list of times write to them, and the Save button hands both to
 * `useMove`. That hook checks, confirms and saves the move, and returns the flags that put the
 * form to rest meanwhile. The length comes from the appointment's own start and end, so a move
 * never alters it.
 */
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { getDurationMinutes } from '@/utils/dates'
import { ClientNoticeSwitch } from '../../appointments/client-notice'
import { Field } from '../../ui/fields/field'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { ThemedText } from '../../ui/text/themed-text'
import { AppointmentTimeSlots } from '../appointment-time-slots'
import { Booked } from '../booked'
import { SleekCalendar } from '../sleek-calendar'
import { useMove } from './use-move'

/** Moves an appointment to another day or time, and tells the client. */
export const AppointmentRescheduleScreen = () => (
  <Booked>{(appointment, isLoaded) => <MoveForm appointment={appointment} isLoaded={isLoaded} />}</Booked>
)

type Props = { appointment: AppointmentRecord; isLoaded: boolean }

function MoveForm({ appointment, isLoaded }: Props) {
  const { id, start_time, end_time, client } = appointment
  // Starts on the present day, so a move within that day needs only a new time.
  const [date, setDate] = useState(appointment.date)
  // Starts empty rather than at the present time, which keeps Save disabled until she has picked a
  // time.
  const [time, setTime] = useState('')
  // The notice is sent while the move is still pending, so `isBusy` stays true for as long as
  // `isTelling` shows the spinner.
  const { notice, isBusy, isTelling, submit } = useMove(appointment)
  return (
    <FormScreen
      isResting={isBusy}
      footer={
        <SaveFooter
          saveText="Reschedule"
          disabled={!time || !isLoaded || !notice.isJudged}
          loading={isBusy}
          onSave={() => submit(date, time)}
        />
      }
    >
      <Field label="Date">
        <SleekCalendar value={date} onChange={setDate} />
      </Field>
      <Field label="Time">
        <AppointmentTimeSlots
          day={date}
          duration={getDurationMinutes(start_time, end_time)}
          value={time}
          onChange={setTime}
          except={id}
        />
      </Field>
      <ClientNoticeSwitch
        notice={notice}
        title="Notify Client"
        description={`Send notification to ${client.full_name} about their appointment move.`}
        impossible="Notifications disabled: no email on file and text notifications are turned off."
      />
      {isTelling && (
        <View style={styles.sending}>
          <ActivityIndicator size="small" color={Colors.primary} />
          <ThemedText type="hint">Sending notification...</ThemedText>
        </View>
      )}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  sending: { flexDirection: 'row', justifyContent: 'center', gap: spacing.s },
})
