import { settings } from '@/constants/settings'
import { paymentSheet } from '@/platform/card-payments'
import type { PaymentSheetEnding, PaymentSheetRequest } from '@/platform/card-payments/types'
import { asNotBegun, Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { buildPaymentSheetAppearance } from './payment-sheet-appearance'
import type { PaymentSheetParams } from './stripe-api'

/** `paidBefore`: an earlier try had gone through after all, and nothing was charged now. */
export type CardPaymentEnding = PaymentSheetEnding | { status: 'paidBefore' }

type SheetWords = Omit<PaymentSheetRequest, keyof PaymentSheetParams | 'appearance'>

type CardPayment = {
  userId: string
  /** Names what is paid. As long as nobody knows how one payment of it ended, no other one starts. */
  subject: string
  /** Makes the payment at the server. Nothing is charged yet. */
  start(): Promise<PaymentSheetParams>
  /** She has left meanwhile: the sheet would open above whatever she does now, and stays closed. */
  isOver(): boolean
  words: SheetWords
}

/** The sheet in which a client pays her. */
export const clientSheet = (payerName: string | null): SheetWords => ({
  merchantName: 'Orvi',
  payerName: payerName ?? '',
  returnUrl: `${settings.publicSiteUrl}/app/return`,
  allowsDelayedPayment: true,
})

/**
 * The secret of each subject's last payment, from the opening of its sheet until it is paid or cancelled. One that has
 * failed may still go through: the answer "not paid" holds for its moment only.
 */
const open = new Map<string, string>()

async function hasGoneThrough(subject: string, secret: string): Promise<boolean> {
  const isPaid = await paymentSheet.isPaid(secret).catch(cause => {
    throw new Failure('unanswered', { cause })
  })
  if (isPaid) close(subject, secret)
  return isPaid
}

/** Leaves a later payment of the subject open. */
function close(subject: string, secret: string) {
  if (open.get(subject) === secret) open.delete(subject)
}

/** Takes one payment in Stripe's sheet. Whatever the sheet reports but a "cancelled", Stripe is asked how it ended. */
export const takeCardPayment = ({
  userId,
  subject,
  start,
  isOver,
  words,
}: CardPayment): Promise<CardPaymentEnding> =>
  operationsOf('cardPayments')('takeCardPayment', { userId, subject }, async () => {
    const earlier = open.get(subject)
    if (earlier && (await hasGoneThrough(subject, earlier))) return { status: 'paidBefore' }

    // Nothing is charged before the sheet is open.
    const params = await start().catch(error => {
      throw asNotBegun(error)
    })
    if (isOver()) return { status: 'cancelled' }
    open.set(subject, params.paymentIntent)
    const ending = await paymentSheet.present({
      ...params,
      ...words,
      appearance: buildPaymentSheetAppearance(),
    })
    if (ending.status !== 'failed') {
      close(subject, params.paymentIntent)
      return ending
    }
    return (await hasGoneThrough(subject, params.paymentIntent)) ? { status: 'paid' } : ending
  })
