/*
 * Loads one appointment and lays it out as a scrolling column of sections, with a payment bar
 * below and a menu in the header. One record feeds the sections, the menu and the bar, and comes
 * from the query or, if that fails without data, from the calendar. The bar reports its height
 * upwards, and the scroll view uses it to keep the last section and the notes being typed clear of
 * the bar. Notes, deposit, blocking, reporting and form answers are wired up here, while most of
 * the drawing is left to the section components.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { Colors } from '@/constants/colors'
import { column, spacing } from '@/constants/layout'
import { findInCalendar, useAppointment } from '@/hooks/data/appointments'
import { formAnswersQuery } from '@/hooks/data/form-answers'
import { useUserId } from '@/hooks/data/user'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { keyboard } from '@/platform/keyboard'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { createDateFromParts, formatDisplayTime } from '@/utils/dates'
import { ReportClient } from '../../clients/report-client'
import { useBlockClient } from '../../clients/use-block-client'
import { Stack } from '../../ui/screens/stack'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'
import { NoAppointment } from '../no-appointment'
import { visitHeader } from '../visit-header'
import { AddToCalendarSection } from './add-to-calendar-section'
import { ClientSection } from './client-section'
import { DateTimeSection } from './date-time-section'
import { DepositRow } from './deposit-row'
import { FormAnswersSection } from './form-answers-section'
import { HeaderMenu } from './header-menu'
import { NotesSection } from './notes-section'
import { PaymentBar } from './payment-bar'
import { openPayment } from './screens'
import { ServicesSection } from './services-section'
import { useNotes } from './use-notes'

/** An appointment: who is coming, what is booked, and everything she can do about it. */
export function AppointmentDetails() {
  const id = useAppointmentId()
  // Split in two so that the query in `Opened` runs only with an id.
  return id ? <Opened id={id} /> : <NoAppointment />
}

function Opened({ id }: { id: string }) {
  const userId = useUserId()
  // `data` is undefined until something has loaded and null if there is no such appointment. Null
  // leads to the notice below even after an error, because only undefined data falls back to the
  // calendar.
  const { data, isError, error, refetch } = useAppointment(id)
  // If it can't be read, the calendar may still have it.
  const appointment = data === undefined && isError ? findInCalendar(userId, id) : data
  // Zero until the bar has reported its height. The hook stands before the early return because
  // React needs the same hooks on each render.
  const [barHeight, setBarHeight] = useState(0)
  if (appointment === null) return <NoAppointment />
  // The `key` on the sections and the bar makes React build them anew when the id changes, so
  // state kept for one appointment can't carry over to another.
  return (
    <View style={styles.screen}>
      {appointment && (
        <Stack.Screen
          options={visitHeader('Appointment Details', () => <HeaderMenu appointment={appointment} />)}
        />
      )}
      <KeyboardAwareScrollView
        bottomOffset={spacing.xl}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        disableScrollOnKeyboardHide
        style={[aboveBar(barHeight), appointment && styles.ground]}
        contentContainerStyle={[styles.sections, { paddingBottom: barHeight + spacing.xl }]}
      >
        {appointment ? (
          <Sections key={id} appointment={appointment} />
        ) : isError ? (
          <LoadFailed title="This appointment could not be loaded" error={error} onRetry={refetch} />
        ) : (
          <LoadingRows />
        )}
      </KeyboardAwareScrollView>
      {appointment && <PaymentBar key={id} appointment={appointment} onHeight={setBarHeight} />}
    </View>
  )
}

/** A browser scrolls to the notes by itself when she types, and has to know how much the payment bar covers. */
const aboveBar = (height: number) => ({ flex: 1, scrollPaddingBottom: height + spacing.xl })

function Sections({ appointment }: { appointment: AppointmentRecord }) {
  const { id, date, start_time, end_time, status, addOns, deposit } = appointment
  const notes = useNotes(appointment)
  // A deposit with a payment opens by the payment's id, one without by its own id. Without a
  // deposit, a press does nothing.
  const openDeposit = () =>
    deposit && openPayment(deposit.payment_id ? { paymentId: deposit.payment_id } : { depositId: deposit.id })
  return (
    <>
      <Client appointment={appointment} />
      <ServicesSection appointment={appointment} addOns={addOns} isExpanded />
      <DepositRow deposit={deposit} onPress={openDeposit} />
      <TitledCard>
        <NotTakingPlace status={status} />
        <DateTimeSection
          formattedDate={format(createDateFromParts(date, ''), 'EEEE, MMMM d')}
          formattedStartTime={formatDisplayTime(start_time)}
          formattedEndTime={formatDisplayTime(end_time)}
        />
        <AddToCalendarSection appointment={appointment} />
      </TitledCard>
      <NotesSection
        notesText={notes.text}
        editing={{
          onChangeText: notes.change,
          onSave: notes.save,
          isSaving: notes.isSaving,
          showSaveButton: notes.isDirty,
        }}
      />
      <FormAnswers appointmentId={id} />
    </>
  )
}

/**
 * Blocking can be asked for from the client section and from the report dialog, and both go
 * through the same `blocking.ask`.
 */
function Client({ appointment }: { appointment: AppointmentRecord }) {
  // The default covers an undefined `blocked`, which counts as not blocked.
  const { id, full_name: name, blocked: isBlocked = false } = appointment.client
  // Blocking and reporting get the id as a number, while the route parameter further down takes it
  // as a string.
  const client = { id: Number(id), name, isBlocked }
  const blocking = useBlockClient(client)
  const [isReporting, setReporting] = useState(false)
  // Kept in this component alone, so the flag starts out false again when the details are opened
  // anew.
  const [isFlagged, setFlagged] = useState(false)
  return (
    <>
      <ClientSection
        appointment={appointment}
        onShowClientDetails={() =>
          router.push({
            pathname: '/main/(tabs)/to-do/appointment-modals/client-details',
            params: { clientId: String(id) },
          })
        }
        onBlockClient={blocking.ask}
        isClientBlocked={isBlocked}
        onReportClient={() => setReporting(true)}
        isClientFlagged={isFlagged}
      />
      <ReportClient
        client={client}
        appointmentId={Number(appointment.id)}
        visible={isReporting}
        onClose={() => setReporting(false)}
        onReported={() => setFlagged(true)}
        onBlock={blocking.ask}
      />
    </>
  )
}

/** Says that the visit is off. It may be cancelled while she has the details open. */
function NotTakingPlace({ status }: Pick<AppointmentRecord, 'status'>) {
  if (status === 'active') return null
  // There are only two labels: a status that is neither 'active' nor 'no-show' reads as cancelled.
  const isNoShow = status === 'no-show'
  return (
    <View style={styles.status}>
      <Feather name={isNoShow ? 'user-x' : 'x-circle'} size={16} color={Colors.error} />
      <ThemedText type="label" color="error" weight="600">
        {isNoShow ? 'No-show' : 'Cancelled'}
      </ThemedText>
    </View>
  )
}

function FormAnswers({ appointmentId }: { appointmentId: string }) {
  // `onRetry` is passed only after an error, which lets the section tell a failed load from one
  // still running, as `data` can be undefined in both.
  const { data, isError, refetch } = useQuery(formAnswersQuery(useUserId(), appointmentId))
  return <FormAnswersSection formAnswers={data} onRetry={isError ? refetch : undefined} />
}

/**
 * `column` is spread first, so the gap and paddings after it win if it has the same keys.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  status: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  ground: { backgroundColor: Colors.backgroundTertiary },
  sections: {
    ...column,
    gap: 10,
    paddingHorizontal: 14,
    paddingTop: 10,
  },
})
