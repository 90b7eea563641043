import { useMutation } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { useState } from 'react'
import { openPath } from '@/actions/open-path'
import { openNewText } from '@/actions/phone-apps'
import { refreshPayments } from '@/hooks/data/payments'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import type { AppointmentClient } from '@/services/appointments/appointments'
import { eventEmitter } from '@/services/backend/events'
import { clientSheet, takeCardPayment } from '@/services/money/card-payments'
import type { PaymentTipDetails } from '@/services/money/client-payments'
import type { PaymentSheetParams } from '@/services/money/stripe-api'
import type { TippingSettings } from '@/services/rules/tips'
import { hasFailed } from '@/utils/failure'
import { type Cents, cents } from '@/utils/money'
import { asksForTip, type TipSelection, toRequest } from './tips'

export type ClientPayment = {
  /** Names what is paid: nobody pays it twice. */
  subject: string
  /** As the client reads it. */
  name?: string
  client: Pick<AppointmentClient, 'id' | 'full_name' | 'phone'>
  /** Without a tip. */
  due: Cents
  openSheet(totalAmount: Cents, tip: PaymentTipDetails): Promise<PaymentSheetParams>
  createLink(): Promise<{ url: string }>
  /** Asking for a card makes the link before it void, as without an appointment. */
  voidsLink?: boolean
  /** The client has paid in another way meanwhile, as with the link. */
  isPaid?: boolean
}

/** Takes a client's money, in Stripe's sheet or with a link. Both have their dialogs in `PaymentDialogs`. */
export function useClientPayment(
  { subject, name, client, due, openSheet, createLink, voidsLink, isPaid = false }: ClientPayment,
  tips?: TippingSettings,
) {
  const userId = useUserId()
  const navigation = useNavigation()
  const [isAskingForTip, setAskingForTip] = useState(false)
  const [link, setLink] = useState<{ url: string; asksFor: string; isShown: boolean }>()
  const asked = JSON.stringify([client.id, name, due])

  const finish = (title: string, message: string) => {
    void refreshPayments(userId)
    eventEmitter.emit('refreshAppointments')
    showAlert(title, message)
    // Who has left meanwhile stays where she is.
    if (navigation.isFocused()) openPath('/main/(tabs)/payments')
  }
  const report = (error: Error, message: string) => {
    if (hasFailed(error, 'paidBefore')) finish('Already paid', error.message)
    else showAlert('Error', message)
  }
  const card = useMutation({
    onMutate: () => voidsLink && setLink(undefined),
    mutationFn(selection: TipSelection) {
      const { totalAmount, tip } = toRequest(selection)
      const start = () => openSheet(totalAmount, tip)
      const isOver = () => !navigation.isFocused()
      return takeCardPayment({ userId, subject, start, isOver, words: clientSheet(client.full_name) })
    },
    onSuccess(ending) {
      if (ending.status === 'paid') finish('Success', 'Your payment is confirmed!')
      else if (ending.status === 'paidBefore') {
        // She may have changed the client or the amount since then.
        finish('Already paid', 'The last payment went through after all. Nothing was charged now.')
      } else if (ending.status === 'failed') {
        if (isPaid) finish('Already paid', 'This appointment has already been paid.')
        else showAlert(`Error code: ${ending.code}`, ending.message)
      }
    },
    onError: error => report(error, error.message || 'Failed to initialize payment'),
  })
  const linking = useMutation({
    mutationFn: (_asked: string) => createLink(),
    onSuccess: ({ url }, asksFor) => setLink({ url, asksFor, isShown: true }),
    onError: error => report(error, 'Failed to create payment link'),
  })

  return {
    due,
    tips,
    client,
    isPaid,
    isAskingForTip,
    isTakingCard: card.isPending,
    isCreatingLink: linking.isPending,
    link,
    payByCard() {
      if (asksForTip(tips)) setAskingForTip(true)
      else card.mutate({ tipAmount: cents(0), chargeAmount: due, meta: { type: 'none' } })
    },
    /** As long as nothing has changed, it is the same link. */
    payByLink() {
      if (link?.asksFor === asked) setLink({ ...link, isShown: true })
      else linking.mutate(asked)
    },
    confirmTip(selection: TipSelection) {
      setAskingForTip(false)
      card.mutate(selection)
    },
    closeTip: () => setAskingForTip(false),
    closeLink: () => setLink(link && { ...link, isShown: false }),
    async sendLink() {
      if (!link) return
      try {
        await openNewText(client.phone, `Here's your payment link: ${link.url}`)
        setLink({ ...link, isShown: false })
      } catch {
        showAlert('Unable to open text app', 'Please try again.')
      }
    },
  }
}
