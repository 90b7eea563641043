/*
 * Draws the bar at the foot of the appointment, whose content follows from two facts: whether the
 * visit is paid and whether it is still active. Unpaid and active gives the checkout, paid gives a
 * button to the payment, and anything else a note that only fees are left. A menu beside it holds
 * the deposit, the fees and marking as paid. Its entries open the action screen, the two fees only
 * after a check of the time, and nothing is charged from here.
 */
import { useMutation } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { policiesQuery } from '@/hooks/data/booking-rules'
import { queryClient } from '@/hooks/data/query-client'
import { useIdentityVerified } from '@/hooks/data/stripe-account'
import { useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { findVisitPayment } from '@/services/appointments/payment'
import { createDateFromParts } from '@/utils/dates'
import { Button } from '../../ui/buttons/button'
import { PopupMenu } from '../../ui/layers/popup-menu'
import { GlassContainer } from '../../ui/surfaces/glass-container'
import { ThemedText } from '../../ui/text/themed-text'
import { refuseLateCancellation, refuseNoShow } from './marking'
import { openPayment, openScreen } from './screens'

/**
 * `onHeight` gets the measured height, including the space for the device's lower edge. The bar
 * floats over the screen, so a parent needs it to keep content from being hidden.
 */
type Props = { appointment: AppointmentRecord; onHeight(height: number): void }

/** The bar at the bottom, where she takes the payment or sees that it is done. */
export function PaymentBar({ appointment, onHeight }: Props) {
  const { bottom } = useSafeAreaInsets()
  const isVerified = useIdentityVerified(useUserId())
  // Only a definite false blocks charging. While the answer isn't known yet, the buttons stay
  // usable instead of flashing as disabled.
  const canCharge = isVerified !== false
  const { paid, status } = appointment
  // The menu is missing only for a paid visit that is no longer active. A paid one that is still
  // active keeps it, so a no-show or late cancellation can still be marked.
  return (
    <View style={styles.bar} onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
      <GlassContainer backgroundOnly borderRadius={0} intensity={25} />
      <View style={[styles.buttons, { paddingBottom: bottom + spacing.m }]}>
        {(!paid || status === 'active') && <CheckoutMenu appointment={appointment} canCharge={canCharge} />}
        {paid ? (
          <Paid appointmentId={appointment.id} />
        ) : status !== 'active' ? (
          <ThemedText type="hint" style={styles.wide}>
            No checkout for this visit, only fees.
          </ThemedText>
        ) : (
          <Checkout appointmentId={appointment.id} disabled={!canCharge} />
        )}
      </View>
    </View>
  )
}

function Paid({ appointmentId }: { appointmentId: string }) {
  const userId = useUserId()
  // The payment is looked up on press and not beforehand. It is a mutation because it runs on
  // demand, and its pending state makes the button busy meanwhile.
  const { mutate, isPending } = useMutation({
    mutationFn: () => findVisitPayment(userId, appointmentId),
    // Finding no payment is not an error, so it gets its own message, apart from that for a failed
    // lookup.
    onSuccess(paymentId) {
      if (paymentId) openPayment({ paymentId })
      else showAlert('Unavailable', 'No paid transaction was found for this appointment.')
    },
    onError: () => showAlert('Error', 'Unable to open payment transaction details.'),
  })
  return (
    <Button
      icon="check-circle"
      label="Paid"
      busy={isPending}
      busyText="Opening..."
      restingOpacity={0.8}
      onPress={() => mutate()}
      style={[styles.wide, styles.paid]}
    />
  )
}

/** Closes the details first, so that she doesn't return to them after the payment and find them out of date. */
function Checkout({ appointmentId, disabled }: { appointmentId: string; disabled: boolean }) {
  const leave = useLeave()
  const open = () => {
    leave()
    openScreen('checkout', { appointmentId })
  }
  // Without permission to charge, the button also loses its primary look, so it doesn't seem to
  // invite a press.
  return (
    <Button
      label="Checkout"
      endIcon="arrow-right"
      kind={disabled ? 'secondary' : 'primary'}
      disabled={disabled}
      onPress={open}
      style={styles.wide}
    />
  )
}

function CheckoutMenu({ appointment, canCharge }: { appointment: AppointmentRecord; canCharge: boolean }) {
  const userId = useUserId()
  const { paid, status } = appointment
  // Date and time are stored apart, and both checks below need them as one moment.
  const start = createDateFromParts(appointment.date, appointment.start_time)
  const open = (actionType: 'deposit' | 'no-show' | 'late-cancellation' | 'mark-paid') =>
    openScreen('action', { appointmentId: appointment.id, actionType })

  const markNoShow = () => {
    // The current time is read at each press, so a bar that has been open since before the start
    // still gives the right answer.
    const refusal = refuseNoShow(start)
    if (refusal) showAlert(refusal.title, refusal.text)
    else open('no-show')
  }
  const markLateCancellation = async () => {
    try {
      // `fetchQuery` uses the cached policies while they are fresh and otherwise loads them. It
      // throws if that fails, which the catch below relies on.
      const policies = await queryClient.fetchQuery(policiesQuery(userId))
      // Without a period in the policies, or with one of 0, 24 hours are used.
      const refusal = refuseLateCancellation(start, policies?.cancellation_time_period || 24)
      if (refusal) showAlert(refusal.title, refusal.text)
      else open('late-cancellation')
    } catch {
      showAlert('Error', 'Your cancellation policy could not be loaded. Please try again.')
    }
  }

  // Depends on `canCharge` because a deposit is money taken from the client.
  const deposit = {
    icon: 'dollar-sign',
    label: 'Request Deposit',
    disabled: !canCharge,
    onPress: () => open('deposit'),
  } as const
  // Has no `disabled`, since marking as paid stays possible even when she can't charge through the
  // app.
  const markPaid = {
    icon: 'check-square',
    label: 'Mark as Paid',
    textColor: Colors.success,
    iconColor: Colors.success,
    onPress: () => open('mark-paid'),
  } as const
  // A visit that is paid costs no fee, so nothing is charged.
  const disabled = !canCharge && !paid
  // The fees are always listed, though perhaps disabled, while the deposit and marking as paid
  // disappear once the visit is paid.
  return (
    <PopupMenu
      label="Checkout menu"
      iconName="more-vertical"
      triggerStyle={styles.menu}
      position="top"
      alignment="left"
      items={[
        // Nobody secures a visit that doesn't take place.
        ...(status === 'active' && !paid ? [deposit] : []),
        { icon: 'user-x', label: 'No-Show', disabled, onPress: markNoShow },
        { icon: 'clock', label: 'Late Cancellation', disabled, onPress: markLateCancellation },
        ...(paid ? [] : [markPaid]),
      ]}
    />
  )
}

/**
 * `wide` lets the button or the note take all the width that the menu leaves.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  buttons: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: 14,
    paddingTop: spacing.m,
  },
  wide: { flex: 1 },
  // Not faded while disabled: it also tells her that the visit is paid.
  paid: { borderRadius: 25, backgroundColor: Colors.success },
  menu: {
    width: 50,
    height: 50,
    padding: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.l,
    backgroundColor: Colors.backgroundSecondary,
  },
})
