/*
 * Shows one request, found by the appointment id that `useAppointmentId` returns, with buttons to
 * confirm or reject it. `useAnswer` holds the state and the actions, and the components here turn
 * that state into a loading, failed, empty or filled screen. When it sets `prompt`, the deposit
 * modal opens over the request, and her choice goes back through `decide`. The client's form
 * answers load by a query of their own, so the rest of the request can be read before they arrive.
 */
import { useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import type { PropsWithChildren, ReactNode } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { column, spacing } from '@/constants/layout'
import { formAnswersQuery } from '@/hooks/data/form-answers'
import { useUserId } from '@/hooks/data/user'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { unknownClient, unknownService } from '@/services/appointments/appointments'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { formatDisplayTime } from '@/utils/dates'
import { ClientSection } from '../appointments/details/client-section'
import { DateTimeSection } from '../appointments/details/date-time-section'
import { FormAnswersSection } from '../appointments/details/form-answers-section'
import { NotesSection } from '../appointments/details/notes-section'
import { ServicesSection } from '../appointments/details/services-section'
import { SaveFooter } from '../ui/forms/save-footer'
import { BackHeader } from '../ui/headers/back-header'
import { FadingOut } from '../ui/layers/fading-out'
import { LoadFailed } from '../ui/states/load-failed'
import { TitledCard } from '../ui/surfaces/titled-card'
import { ThemedText } from '../ui/text/themed-text'
import { DepositConfirmationModal } from './deposit-confirmation-modal'
import { startOf } from './status'
import { useAnswer } from './use-answer'

/** A client's request for an appointment, which she can confirm or reject. */
export function AppointmentRequestsScreen() {
  const id = useAppointmentId()
  // The key gives each id its own `Opened`. With another id React mounts a new one, so no state of
  // the previous request, such as an open prompt, is carried over.
  return id ? (
    <Opened key={id} id={id} />
  ) : (
    <Frame>
      <ThemedText type="paragraph" style={styles.centred}>
        No request found.
      </ThemedText>
    </Frame>
  )
}

function Opened({ id }: { id: string }) {
  const answer = useAnswer(id)
  // `shown` decides what is drawn, `request` whether the buttons work, so a request can be on
  // screen while both are disabled. `isBusy` disables them too, but only `loading` changes the
  // label to "Confirming...". In the body, `shown` wins over `error`; without either, null reads
  // as not found and undefined as still loading.
  const { shown, request, error, isBusy, loading, prompt } = answer
  return (
    <Frame
      footer={
        <SaveFooter
          cancelText="Reject"
          cancelDisabled={!request || isBusy}
          onCancel={answer.reject}
          saveText={loading ? 'Confirming...' : 'Confirm'}
          disabled={!request || isBusy}
          onSave={answer.confirm}
        />
      }
    >
      {shown ? (
        <Request request={shown} />
      ) : error ? (
        <LoadFailed title="This request could not be loaded" error={error} onRetry={answer.refetch} />
      ) : (
        <View style={styles.waiting}>
          <ActivityIndicator color={Colors.primary} />
          <ThemedText type="paragraph" style={styles.centred}>
            {shown === null ? 'No request found.' : 'Loading request…'}
          </ThemedText>
        </View>
      )}
      <FadingOut>
        {prompt && (
          <DepositConfirmationModal
            depositAmount={prompt.depositAmount}
            link={prompt.link}
            clientName={shown?.client.full_name || unknownClient}
            loading={loading && (loading.withDeposit ? 'withDeposit' : 'withoutDeposit')}
            onClose={answer.closePrompt}
            onDone={answer.done}
            onConfirmWithDeposit={() => answer.decide(true)}
            onConfirmWithoutDeposit={() => answer.decide(false)}
          />
        )}
      </FadingOut>
    </Frame>
  )
}

/**
 * The footer comes after the ScrollView, not inside it, so the buttons stay in place while the
 * details scroll. Without an id no footer is passed, as there is nothing to answer.
 */
const Frame = ({ children, footer }: PropsWithChildren<{ footer?: ReactNode }>) => (
  <View style={styles.screen}>
    <BackHeader title="Request Details" backFallbackPath="/main/dashboard/appointments" />
    <ScrollView style={styles.body} contentContainerStyle={styles.sections}>
      {children}
    </ScrollView>
    {footer}
  </View>
)

function Request({ request }: { request: InboxAppointment }) {
  const { id, service, addOns, notes, start_time, end_time } = request
  // While this loads, `data` is undefined and no retry is passed. `FormAnswersSection` gets
  // `onRetry` only after a failure.
  const answers = useQuery(formAnswersQuery(useUserId(), id))
  // An empty list of services is replaced by the one entry `unknownService`, so the section still
  // has a row to show. The add-ons are passed separately and stay visible. A package doesn't count
  // as gone here, whatever it holds.
  const isGone = service.type === 'Service' && !service.data.length
  return (
    <>
      <ClientSection appointment={request} />
      <ServicesSection
        appointment={isGone ? { service: { type: 'Service', data: [unknownService] } } : request}
        addOns={addOns}
      />
      <TitledCard>
        <DateTimeSection
          formattedDate={format(startOf(request), 'EEEE, MMM d')}
          formattedStartTime={formatDisplayTime(start_time)}
          formattedEndTime={formatDisplayTime(end_time)}
        />
      </TitledCard>
      <NotesSection notesText={notes} />
      <FormAnswersSection
        formAnswers={answers.data}
        onRetry={answers.isError ? answers.refetch : undefined}
      />
    </>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  body: { flex: 1, backgroundColor: Colors.backgroundTertiary },
  sections: {
    ...column,
    gap: 10,
    padding: 14,
  },
  waiting: { alignItems: 'center', gap: spacing.m, paddingTop: spacing.xxl },
  centred: { textAlign: 'center' },
})
