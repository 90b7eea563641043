/*
 * Shows the bill of an appointment and takes its payment. Booked lines, added charges and the
 * discount go through `reckon`, and the resulting amounts feed the summary, the footer and
 * `useClientPayment`. A press in the footer leads to `settle`, which reads the visit again and
 * compares totals before it hands over to the card, the link or the marking as paid. Added charges
 * and the discount live in this component's state, so they are lost when it unmounts.
 */
import { useNavigation } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { visitPayment } from '@/hooks/data/checkout'
import { useChoice } from '@/hooks/use-choice'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { nameAll } from '@/services/appointments/booked'
import type { TippingSettings } from '@/services/rules/tips'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import { type FeePreference, formatMoney, type PaymentDiscount } from '@/utils/money'
import { formatWithCountry } from '@/utils/phone'
import { whyNot } from '@/utils/refusal'
import { whyNotPayable } from '@/utils/visit-changes'
import { useMarkAsPaid } from '../appointments/action/use-mark-as-paid'
import { Button } from '../ui/buttons/button'
import { FormScreen } from '../ui/forms/form-screen'
import { playMediumImpact } from '../ui/motion/haptics'
import { TitledCard } from '../ui/surfaces/titled-card'
import { AmountRow } from './amount-row'
import { leastCharge, reckon } from './amounts'
import { bookedLines, extraLine, summaryNameOf, sumOf } from './bill'
import { ItemCard } from './item-card'
import { PayFooter, refuseTapToPay } from './pay-footer'
import { PaymentDialogs } from './payment-dialogs'
import { PaymentSummary } from './payment-summary'
import { useClientPayment } from './use-client-payment'
import { useDiscountSheet } from './use-discount-sheet'
import { usePaymentMethod } from './use-payment-method'

/**
 * The two parts of the total that `readAgain` fetches again. The rest is held on this screen.
 */
type Current = { appointment: AppointmentRecord; preference: FeePreference }

type Props = Current & {
  tips: TippingSettings
  /** True when her Stripe account can take payments. */
  isReady: boolean
  /** Reads everything again right before a payment, since the total may have changed. */
  readAgain(): Promise<Current>
}

export function Checkout({ appointment, preference, tips, isReady, readAgain }: Props) {
  const { client, paid } = appointment
  const top = useHeaderHeight()
  // The method goes into `reckon`, so choosing another one can change the total.
  const method = usePaymentMethod()
  const [extras, setExtras] = useState<CheckoutExtraItem[]>([])
  const [discount, setDiscount] = useState<PaymentDiscount>()

  // Used for the amounts on screen and again in `settle` for what was just read. Extras, method
  // and discount come from the same render both times, so comparing the two totals brings out a
  // change in the appointment or the fee preference.
  const reckonFrom = ({ appointment, preference }: Current) =>
    reckon({
      subtotal: sumOf([...bookedLines(appointment), ...extras.map(extraLine)]),
      preference,
      method,
      discount,
      deposit: appointment.deposit,
      received: appointment.received,
      paid: appointment.paid,
    })
  const booked = bookedLines(appointment)
  const amounts = reckonFrom({ appointment, preference })
  const name = nameAll(appointment.service)
  /** Whatever was paid before, such as the deposit, is the whole price. She may still add charges. */
  const isCovered = !paid && appointment.received > 0 && amounts.subtotal > 0 && amounts.total === 0

  // The fields written out here come after the spread, so they win over fields of the same name
  // from `visitPayment`.
  const payment = useClientPayment(
    {
      ...visitPayment(appointment, name, amounts),
      name,
      client,
      due: amounts.due,
      isPaid: paid,
    },
    tips,
  )

  // The item goes into a new array, because React would not render again for a changed `extras`
  // with the same identity.
  const openCharges = useChoice('/main/payment/add-charge', null, item => setExtras([...extras, item]))
  const openDiscountSheet = useDiscountSheet(amounts, setDiscount)

  const navigation = useNavigation()
  const [isChecking, setChecking] = useState(false)
  const marking = useMarkAsPaid(appointment, useLeave('/main/(tabs)/payments'))
  // Covers the check, the marking as paid, the card and the creation of a link, so the form rests
  // through all of them and not just during the first read.
  const busy = isChecking || marking.isPending || payment.isTakingCard || payment.isCreatingLink

  /** Goes on only if the visit is still to be settled and costs what she sees. */
  const settle = async (goOn: () => void) => {
    setChecking(true)
    try {
      // A failed read throws, so it ends in the `catch` below and no payment starts on old data.
      const now = await readAgain()
      // This comes before the comparison of totals, so a visit that was paid or called off in the
      // meantime gets its own message and not one about a new price.
      const refusal = whyNotPayable(now.appointment)
      if (refusal) return showAlert(now.appointment.paid ? 'Already paid' : 'Nothing to pay', refusal)
      const { total } = reckonFrom(now)
      // `amounts` still belongs to the render in which she pressed, even if the fresh data has
      // already changed the screen. If she saw $50 and the visit now comes to $55, the alert
      // appears and `goOn` does not run. Her next press then starts from the amounts of a newer
      // render.
      if (total !== amounts.total) {
        return showAlert('The total has changed', `It is ${formatMoney(total)} now. Press again to go on.`)
      }
    } catch (error) {
      return showAlert('Error', whyNot(error, 'The appointment could not be checked. Please try again.'))
    } finally {
      // Runs after the early returns above as well, so a refusal or an error doesn't leave the
      // screen busy.
      setChecking(false)
    }
    // She may have gone on to choose another method.
    if (navigation.isFocused()) goOn()
  }

  const pay = () => {
    playMediumImpact()
    // Ends here without reading the visit again, since no payment can follow.
    if (method === 'tap_to_pay') return refuseTapToPay()
    // With Tap to Pay ruled out above, whatever is not a card is a payment link.
    return settle(method === 'card' ? payment.payByCard : payment.payByLink)
  }

  // `instead` has three cases: a paid visit shows a mere label, a covered one shows "Mark as
  // Paid", and `undefined` leaves the usual buttons in place. A covered visit has a total of 0,
  // which is below `leastCharge`, so `isTooLow` has to leave it out or the footer would show its
  // warning. Removing a charge compares the objects themselves, so it takes off exactly the one
  // pressed.
  return (
    <>
      <FormScreen
        top={top}
        // Nothing can change while a payment is being made.
        isResting={busy}
        footer={
          <PayFooter
            method={method}
            isReady={isReady}
            isTooLow={!paid && !isCovered && amounts.total < leastCharge}
            instead={
              paid ? (
                <Button
                  disabled
                  restingOpacity={1}
                  icon="check-circle"
                  label="Paid"
                  onPress={() => {}}
                  style={styles.paid}
                />
              ) : isCovered ? (
                <Button
                  icon="check-square"
                  label="Mark as Paid"
                  busy={busy}
                  onPress={() => settle(marking.mutate)}
                />
              ) : undefined
            }
            label={`Pay ${formatMoney(amounts.total)}`}
            busy={busy}
            onPay={pay}
          />
        }
      >
        <TitledCard title="Client" style={styles.card}>
          <AmountRow
            label={client.full_name || 'No name'}
            amount={/\d/.test(client.phone) ? formatWithCountry(client.phone) : ''}
          />
        </TitledCard>
        <TitledCard title="Services" style={styles.card}>
          {booked.map(line => (
            <ItemCard key={line.key} line={line} />
          ))}
          {extras.map(item => (
            <ItemCard
              key={item.id}
              line={extraLine(item)}
              onRemove={() => setExtras(extras.filter(one => one !== item))}
            />
          ))}
          <Button kind="plain" icon="plus" label="Add Charge" disabled={paid} onPress={openCharges} />
        </TitledCard>
        <PaymentSummary
          amounts={amounts}
          discount={discount}
          isPaid={paid}
          onAddDiscount={openDiscountSheet}
          onRemoveDiscount={() => setDiscount(undefined)}
        >
          {[...booked, ...extras.map(extraLine)].map(line => (
            <AmountRow
              key={line.key}
              label={summaryNameOf(line)}
              amount={formatMoney(line.amount)}
              isPart={line.kind === 'addOn'}
            />
          ))}
        </PaymentSummary>
      </FormScreen>
      <PaymentDialogs payment={payment} />
    </>
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.cardHighlight },
  // A label that looks like a button: disabled, but not faded.
  paid: { backgroundColor: Colors.success },
})
