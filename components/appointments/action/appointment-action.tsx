/*
 * Reads the appointment and the kind of action from the route and shows the matching sheet. For a
 * charge it gathers four queries and mounts the deposit or fee sheet only once they are all
 * usable. Until then the order of the checks matters: a missing appointment comes first, then a
 * visit that was already paid, then failures, then waiting. A no-show or late cancellation can
 * still be recorded without a fee when the visit is paid or a query has failed, whereas a deposit
 * then offers only a retry.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { useAppointment } from '@/hooks/data/appointments'
import { feePreferenceQuery, policiesQuery } from '@/hooks/data/booking-rules'
import { attemptsQuery } from '@/hooks/data/charges'
import { useUserId } from '@/hooks/data/user'
import { useAppointmentId } from '@/hooks/use-appointment-id'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import type { ChargeKind, FeeKind } from '@/services/appointments/charges'
import { calculateFeeAmount, calculateServicePrice } from '@/utils/fees'
import type { SeenVisit } from '@/utils/visit-changes'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { ThemedText } from '../../ui/text/themed-text'
import { NoAppointment } from '../no-appointment'
import { ActionFrame } from './action-frame'
import { DepositAction } from './deposit-action'
import { FeeAction } from './fee-action'
import { MarkPaid } from './mark-paid'
import { Description, Note } from './note'
import { termsOf } from './terms'
import { useMarkWithoutFee } from './use-mark-without-fee'
import { words } from './words'

/**
 * Takes `unknown` because a route parameter can be missing or a list as well as a string.
 */
const isFee = (type: unknown): type is FeeKind => type === 'no-show' || type === 'late-cancellation'

/** Records a no-show, a late cancellation or a payment, as `actionType` says. Otherwise it charges a deposit. */
export const AppointmentAction = () => (
  // What scrolls has to be there from the start, as on a `SheetScreen`.
  <ScrollView nestedScrollEnabled style={styles.sheet} contentContainerStyle={styles.content}>
    <Action />
  </ScrollView>
)

function Action() {
  const id = useAppointmentId()
  const { actionType } = useLocalSearchParams()
  if (!id) return <NoAppointment />
  if (actionType === 'mark-paid') return <PaymentByHand id={id} />
  // Whatever isn't a known fee kind, a missing parameter included, ends up as a deposit.
  return <Charge id={id} kind={isFee(actionType) ? actionType : 'deposit'} />
}

function PaymentByHand({ id }: { id: string }) {
  // Undefined means not loaded yet and null means there is no such appointment, so the two must
  // not be merged.
  const { data: appointment, isError, refetch } = useAppointment(id)
  if (appointment) return <MarkPaid appointment={appointment} />
  if (appointment === null) return <NoAppointment />
  // Reached only without data, so a failed reload doesn't take away a visit that is already on
  // screen.
  return <View style={styles.instead}>{isError ? <LoadFailed onRetry={refetch} /> : <Loading />}</View>
}

/** Offers no charge until we know what her policy says and what the client has already paid. */
function Charge({ id, kind }: { id: string; kind: ChargeKind }) {
  const userId = useUserId()
  const appointment = useAppointment(id)
  const policies = useQuery(policiesQuery(userId))
  const preference = useQuery(feePreferenceQuery(userId))
  const attempts = useQuery(attemptsQuery(userId, id, kind))
  // She may have charged the client from another window or phone in the meantime.
  useRefreshOnReturn(attemptsQuery(userId, id, kind).queryKey)
  // The details beneath show the same copy, and it was there that she decided on this.
  const [seen, setSeen] = useState(appointment.data)
  // Setting state while rendering makes React render again at once. It happens a single time,
  // since `seen` stays set afterwards, and later reloads leave this copy as it was. That lets the
  // fee sheet notice what has changed since she opened it.
  if (!seen && appointment.data) setSeen(appointment.data)

  if (appointment.data === null) return <NoAppointment />
  // Both copies must be paid. If the visit was paid only after she opened the sheet, it goes on to
  // `FeeAction`, which compares the two copies. This check doesn't wait for the policy, as no fee
  // is involved.
  if (kind !== 'deposit' && seen?.paid && appointment.data?.paid) {
    return <PaidVisit id={id} kind={kind} seen={seen} />
  }
  // Placeholder data may be shown but not charged for. The policies are tested with `isSuccess`,
  // so an answer of null counts as loaded, while a failed reload stops the charge even if an older
  // policy is still in the cache.
  if (
    appointment.data &&
    !appointment.isPlaceholderData &&
    policies.isSuccess &&
    preference.data &&
    attempts.data
  ) {
    const terms = termsOf(policies.data, kind)
    const price = calculateServicePrice(appointment.data.service.data)
    // `seen` is still undefined in the render that has just set it, hence the fallback. The fee
    // stays undefined when the policy is off or its amount is missing or 0.
    const charge = {
      appointment: appointment.data,
      seen: seen ?? appointment.data,
      terms,
      fee: terms.isOn && terms.amount ? calculateFeeAmount(terms.amount, terms.feeType, price) : undefined,
      preference: preference.data,
      attempts: attempts.data,
    }
    return kind === 'deposit' ? <DepositAction {...charge} /> : <FeeAction kind={kind} {...charge} />
  }
  const failed = [appointment, policies, preference, attempts].filter(({ isError }) => isError)
  if (failed.length) {
    // Asks again only for what failed. `refetch` doesn't reject by default, so one more failure
    // doesn't cut short the wait for the others.
    const retry = () => Promise.all(failed.map(({ refetch }) => refetch()))
    return kind === 'deposit' ? (
      <View style={styles.instead}>
        <LoadFailed onRetry={retry} />
      </View>
    ) : (
      <FeeUnknown id={id} kind={kind} onRetry={retry} />
    )
  }
  return (
    <View style={[styles.instead, styles.waiting]}>
      <View style={styles.spinner}>
        <Loading />
      </View>
      {kind === 'deposit' && <ThemedText>Checking deposit status...</ThemedText>}
    </View>
  )
}

type PaidVisitProps = { id: string; kind: FeeKind; seen: SeenVisit }

/** Records why a paid visit didn't take place. It costs no fee. */
function PaidVisit({ id, kind, seen }: PaidVisitProps) {
  const { icon, title } = words[kind].looks.open
  // The hook supplies the whole button, and only its colour is added here.
  const markWithoutFee = useMarkWithoutFee(id, kind, seen)
  return (
    <ActionFrame icon={icon} title={title} secondary={{ ...markWithoutFee, color: Colors.warning }}>
      <Description>This visit is already paid, so there is no fee.</Description>
      <Note
        look="warning"
        icon="dollar-sign"
        text="What the client has paid, credits included, stays with you."
      />
    </ActionFrame>
  )
}

type FeeUnknownProps = { id: string; kind: FeeKind; onRetry(): unknown }

/** When the fee can't be worked out, she can still record what happened without charging one. */
function FeeUnknown({ id, kind, onRetry }: FeeUnknownProps) {
  // The appointment itself may be what failed to load, so no seen copy is handed to the hook.
  const { icon, title } = words[kind].looks.open
  return (
    <ActionFrame icon={icon} title={title} secondary={useMarkWithoutFee(id, kind)}>
      <LoadFailed onRetry={onRetry} />
    </ActionFrame>
  )
}

const styles = StyleSheet.create({
  sheet: { backgroundColor: Colors.background },
  content: { flexGrow: 1 },
  instead: { flex: 1, paddingTop: spacing.xl },
  waiting: { alignItems: 'center', gap: spacing.l },
  spinner: { height: 96 },
})
