import { useMutation } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { useState } from 'react'
import { openPath } from '@/actions/open-path'
import { openNewText } from '@/actions/phone-apps'
import { createLink, type Payment, payByCard } from '@/hooks/data/checkout'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import type { AppointmentClient } from '@/services/appointments/appointments'
import type { TippingSettings } from '@/services/rules/tips'
import { hasFailed } from '@/utils/failure'
import { type Cents, cents } from '@/utils/money'
import { asksForTip, type TipSelection, toRequest } from './tips'

export type ClientPayment = Payment & {
  /** The name of the charge, as the client sees it. */
  name?: string
  client: Pick<AppointmentClient, 'id' | 'full_name' | 'phone'>
  /** Without a tip. */
  due: Cents
  /** True once the client has paid, perhaps in another way such as the link. */
  isPaid?: boolean
}

/** Takes a client's payment by card or with a link. `PaymentDialogs` draws the dialogs for both. */
export function useClientPayment(
  { name, client, due, isPaid = false, ...payment }: ClientPayment,
  tips?: TippingSettings,
) {
  const userId = useUserId()
  const navigation = useNavigation()
  const [isAskingForTip, setAskingForTip] = useState(false)
  const [link, setLink] = useState<{ url: string; asksFor: string; isShown: boolean }>()
  const asked = JSON.stringify([client.id, name, due, payment.basis])

  const finish = (title: string, message: string) => {
    showAlert(title, message)
    // If she has left this screen meanwhile, she stays where she is.
    if (navigation.isFocused()) openPath('/main/(tabs)/payments')
  }
  const report = (error: Error, message: string) => {
    if (hasFailed(error, 'paidBefore')) finish('Already paid', error.message)
    else showAlert('Error', message)
  }
  const card = useMutation({
    mutationFn(selection: TipSelection) {
      const { totalAmount, tip } = toRequest(selection)
      const isOver = () => !navigation.isFocused()
      return payByCard(userId, payment, { totalAmount, tip, payerName: client.full_name, isOver })
    },
    onSuccess(ending) {
      if (ending.status === 'paid') finish('Success', 'Your payment is confirmed!')
      else if (ending.status === 'failed') {
        if (isPaid) finish('Already paid', 'This appointment has already been paid.')
        else showAlert(`Error code: ${ending.code}`, ending.message)
      }
    },
    onError: error => report(error, error.message || 'Failed to initialize payment'),
  })
  const linking = useMutation({
    mutationFn: (_asked: string) => createLink(userId, payment),
    onSuccess: (made, asksFor) => made && setLink({ ...made, asksFor, isShown: true }),
    onError: error =>
      report(error, hasFailed(error, 'conflict') ? error.message : 'Failed to create payment link'),
  })

  return {
    due,
    tips,
    client,
    isPaid,
    isAskingForTip,
    isTakingCard: card.isPending,
    isCreatingLink: linking.isPending,
    /** A link that has ended disappears, and she sees what has changed. One that was paid says so first. */
    link: link && { ...link, isShown: link.isShown && (isPaid || link.asksFor === asked) },
    payByCard() {
      if (asksForTip(tips)) setAskingForTip(true)
      else card.mutate({ tipAmount: cents(0), chargeAmount: due, meta: { type: 'none' } })
    },
    payByLink: () => linking.mutate(asked),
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
