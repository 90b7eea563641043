/*
 * Charges a deposit to the saved card, or shows a message saying why there is nothing to charge.
 * The messages apply only while there is no outcome. Once a charge has ended, the sheet stays up
 * to show the result, even if the reloaded appointment now says the deposit is paid.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { chargeDeposit } from '@/hooks/data/charges'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { ChargeOutcome } from '@/services/appointments/charges'
import { cents } from '@/utils/money'
import { whyNotPayable } from '@/utils/visit-changes'
import { EmptyState } from '../../ui/states/empty-state'
import { type Charge, ChargeFrame } from './charge-frame'
import { tellDepositCharged } from './tell-deposit'
import { useSavedCardCharge } from './use-saved-card-charge'

/** Gives her time to read how the charge ended before the sheet closes. */
const readingMs = 1_200

export function DepositAction(props: Charge) {
  // The default of 0 is for this component alone. The frame still gets the undefined fee through
  // `props`, so it shows no amount, and the button is disabled.
  const { appointment, terms, fee = cents(0), preference } = props
  const { deposit } = appointment
  const leave = useLeave()
  const {
    mutate,
    isPending,
    data: outcome,
  } = useSavedCardCharge('deposit', {
    charge: () => chargeDeposit(appointment, { amount: fee, preference }),
    onPaid(isNew) {
      // A new payment closes the sheet by itself after 1.2 seconds. One that had already been made
      // only brings up an alert, and the sheet stays open.
      if (isNew) {
        tellDepositCharged(fee)
        setTimeout(leave, readingMs)
      } else {
        showAlert(
          'Deposit Already Paid',
          'This deposit has already been successfully charged for this appointment.',
        )
      }
    },
  })

  if (!outcome && deposit?.paid) {
    return <Message text="The deposit for this appointment has already been successfully charged and paid." />
  }
  const whyNot = whyNotPayable(appointment)
  // An appointment that can't be paid for comes before the settings, so she reads the reason that
  // concerns this visit.
  if (!outcome && whyNot) return <Message text={`${whyNot} No deposit is due.`} />
  if (!outcome && !terms.isOn) return <Message text="Deposits are not enabled in your settings." />
  return (
    <ChargeFrame
      kind="deposit"
      {...props}
      outcome={outcome}
      isPaid={typeof outcome === 'string'}
      description={describe(deposit !== null, outcome)}
      secondary={{ label: 'Cancel', disabled: isPending, onPress: leave }}
      action={{ busy: isPending, disabled: fee === 0, onPress: mutate }}
    />
  )
}

/**
 * `isAsked` tells whether the appointment has a deposit record, paid or not. It matters only
 * before a charge has ended.
 */
function describe(isAsked: boolean, outcome?: ChargeOutcome): string {
  if (typeof outcome === 'string') {
    return "The deposit has been successfully charged to your client's saved payment method."
  }
  if (outcome) return `Charge failed: ${outcome.reason ?? 'Deposit charge failed'}`
  return isAsked
    ? "Charge the deposit to your client's saved payment method or send a new payment link."
    : "Charge the deposit to your client's saved payment method to secure the booking."
}

const Message = ({ text }: { text: string }) => (
  <View style={styles.message}>
    <EmptyState icon="info" title={text} />
  </View>
)

const styles = StyleSheet.create({
  message: { flex: 1, paddingTop: spacing.xl, backgroundColor: Colors.background },
})
