/*
 * Collects a client, a charge name and an amount, and charges them by card or by link. `QuickPay`
 * waits for the fee preference, the tipping settings and the user, then hands them to `Form`,
 * which holds what is typed. On each render `Form` turns the text into an amount, reckons the bill
 * from it and passes the result to the summary, the footer and `useClientPayment`. That hook runs
 * the payment, and its state drives `PaymentDialogs`. `Suggestions` offers names that fill in the
 * charge name.
 */
import { useQuery } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { feePreferenceQuery, tippingSettingsQuery } from '@/hooks/data/booking-rules'
import { quickPayment } from '@/hooks/data/checkout'
import { useMenu } from '@/hooks/data/menu'
import { serviceUseQuery } from '@/hooks/data/services'
import { userQuery, useUserId } from '@/hooks/data/user'
import type { AppointmentClient } from '@/services/appointments/appointments'
import type { TippingSettings } from '@/services/rules/tips'
import { cents, type FeePreference, formatMoney, type PaymentDiscount } from '@/utils/money'
import { ClientList } from '../booking/client-list'
import { Chip } from '../ui/buttons/chip'
import { Field } from '../ui/fields/field'
import { TextField } from '../ui/fields/text-field'
import { FormScreen } from '../ui/forms/form-screen'
import { playMediumImpact } from '../ui/motion/haptics'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { AmountRow } from './amount-row'
import { leastCharge, readAmount, reckon } from './amounts'
import { suggestChargeNames } from './charge-names'
import { DecimalField } from './decimal-field'
import { PayFooter, refuseTapToPay } from './pay-footer'
import { PaymentDialogs } from './payment-dialogs'
import { PaymentSummary } from './payment-summary'
import { useClientPayment } from './use-client-payment'
import { useDiscountSheet } from './use-discount-sheet'
import { usePaymentMethod } from './use-payment-method'

/** Takes a payment without an appointment, for instance from a walk-in. */
export function QuickPay() {
  const userId = useUserId()
  const top = useHeaderHeight()
  // With a stale time of 0 a cached preference counts as old at once, so it is fetched again on
  // mount. The form may open with the cached one meanwhile, and the bill is reckoned again when
  // the new one arrives.
  const fee = useQuery({ ...feePreferenceQuery(userId), staleTime: 0 })
  const tips = useQuery(tippingSettingsQuery(userId))
  const user = useQuery(userQuery(userId))
  const reads = [fee, tips, user]
  // The user may be null, which is an answer and not a missing one, so it is compared with
  // undefined. The form then opens with `isReady` false.
  if (fee.data && tips.data && user.data !== undefined) {
    return <Form preference={fee.data} tips={tips.data} isReady={user.data?.stripe_enabled === true} />
  }
  // A read counts as failed only if it has no data at all. When a later refetch fails, the earlier
  // data stays in use and the form stays open.
  const failed = reads.find(({ isError, data }) => isError && data === undefined)
  if (!failed) return <Loading />
  return (
    <View style={{ paddingTop: top }}>
      <LoadFailed
        title="Quick pay could not be loaded"
        error={failed.error}
        onRetry={() => Promise.all(reads.map(({ refetch }) => refetch()))}
      />
    </View>
  )
}

type Props = { preference: FeePreference; tips: TippingSettings; isReady: boolean }

/**
 * Mounted only once the settings are there, so none of the hooks below has to cope with missing
 * ones. A refetch changes the props but keeps everything typed so far.
 */
function Form({ preference, tips, isReady }: Props) {
  const userId = useUserId()
  const top = useHeaderHeight()
  const method = usePaymentMethod()
  const [client, setClient] = useState<AppointmentClient | null>(null)
  const [name, setName] = useState('')
  // The raw text is kept, not the number, so that half-typed input stays as it is. The amount is
  // derived from it on each render.
  const [typed, setTyped] = useState('')
  const [discount, setDiscount] = useState<PaymentDiscount>()
  // The function itself is passed, so React calls it once, on mount. The id then stays the same
  // through all renders and retries, and a newly mounted form gets another.
  const [formId] = useState(randomUUID)

  const amount = readAmount(typed)
  // Without a readable amount the bill is reckoned from 0, so `amounts` always exists for the
  // hooks below, which can't be skipped.
  const amounts = reckon({ subtotal: amount ?? cents(0), preference, method, discount })
  // An amount of 0 is falsy and so counts as missing, just like a name of spaces. Until all three
  // are there, the summary is hidden and the footer gets `disabled`.
  const isComplete = Boolean(name.trim() && amount && client)
  // Built on each render, so a payment uses the values now on the screen. `totalAmount` is the sum
  // without a tip; `toRequest` works out the total with one for a card payment.
  const request = {
    totalAmount: amounts.due,
    feeAmount: amounts.fee,
    paymentName: name.trim(),
    client_id: client?.id,
    user_id: userId,
    // The same id for every try, so that a client pays once. It includes client and name, because with another one it is
    // another payment, and a link that she has sent stays open. Capitals make no other name.
    request_id: `${formId} ${client?.id} ${name.trim().toLowerCase()}`,
  }
  const payment = useClientPayment(
    {
      ...quickPayment(request),
      name: request.paymentName,
      client: client ?? { id: '', full_name: '', phone: '' },
      due: amounts.due,
    },
    tips,
  )
  // A chosen discount reaches `setDiscount` only if it passes the limits of the bill. Otherwise an
  // alert explains why, and the earlier discount stays.
  const openDiscountSheet = useDiscountSheet(amounts, setDiscount)

  // Paying by card may first open the tip sheet, if the settings ask for tips, so the charge
  // doesn't necessarily start with this press. Tap to Pay starts no payment here.
  const pay = () => {
    playMediumImpact()
    if (method === 'tap_to_pay') refuseTapToPay()
    else if (method === 'card') payment.payByCard()
    else payment.payByLink()
  }
  const busy = payment.isTakingCard || payment.isCreatingLink
  // As long as no amount can be read, `isTooLow` is false and the button says just "Pay", so an
  // unfinished entry isn't called too low.
  return (
    <>
      <FormScreen
        top={top}
        isResting={busy}
        footer={
          <PayFooter
            method={method}
            isReady={isReady}
            isTooLow={amount !== undefined && amounts.total < leastCharge}
            label={amount ? `Pay ${formatMoney(amounts.total)}` : 'Pay'}
            busy={busy}
            disabled={!isComplete}
            onPay={pay}
          />
        }
      >
        <View style={styles.client}>
          <Field label="Client">
            <ClientList value={client} onChange={setClient} />
          </Field>
        </View>
        <View style={styles.name}>
          <TextField
            label="Charge Name"
            placeholder="e.g. Walk in haircut"
            value={name}
            onChangeText={setName}
          />
          <Suggestions name={name} onChange={setName} />
        </View>
        <DecimalField
          label="Amount ($)"
          placeholder="0.00"
          left={<ThemedText aria-hidden>$</ThemedText>}
          value={typed}
          onChangeText={setTyped}
        />
        {isComplete && (
          <PaymentSummary
            amounts={amounts}
            discount={discount}
            onAddDiscount={openDiscountSheet}
            onRemoveDiscount={() => setDiscount(undefined)}
          >
            <AmountRow label={`${name.trim()} (Custom)`} amount={formatMoney(amounts.subtotal)} />
          </PaymentSummary>
        )}
      </FormScreen>
      <PaymentDialogs payment={payment} />
    </>
  )
}

/**
 * A tap replaces the whole name. The comparison ignores case and outer spaces, so typing "
 * haircut" checks the chip "Haircut". Each suggestion is also its React key, so no two may be
 * equal.
 */
function Suggestions({ name, onChange }: { name: string; onChange(name: string): void }) {
  const userId = useUserId()
  const { menu } = useMenu()
  // Undefined until it has loaded. An empty map and an empty list of services stand in, so the row
  // of chips never holds up the form.
  const { data: use } = useQuery(serviceUseQuery(userId))
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.chips}
    >
      {suggestChargeNames(menu?.services ?? [], use ?? new Map()).map(suggestion => (
        <Chip
          key={suggestion}
          role="radio"
          label={suggestion}
          checked={name.trim().toLowerCase() === suggestion.toLowerCase()}
          onPress={() => onChange(suggestion)}
        />
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  // The open list of clients covers the fields below it.
  client: { zIndex: 1 },
  name: { gap: spacing.s },
  chips: { gap: spacing.s },
})
