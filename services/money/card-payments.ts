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
  /** Identifies what is being paid for. A new payment for it only starts once it is clear how the last one ended. */
  subject: string
  /** Creates the payment on the server. Nothing is charged yet. */
  start(): Promise<PaymentSheetParams>
  /** True once she has left the screen. The sheet then stays closed, since it would cover whatever she is doing now. */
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
 * The secret of the last payment for each subject, from the moment its sheet opens until it is paid or cancelled. A
 * failed payment stays here, because it may still go through later.
 */
const open = new Map<string, string>()

async function hasGoneThrough(subject: string, secret: string): Promise<boolean> {
  const isPaid = await paymentSheet.isPaid(secret).catch(cause => {
    throw new Failure('unanswered', { cause })
  })
  if (isPaid) close(subject, secret)
  return isPaid
}

/** Forgets this payment, but not a later one for the same subject. */
function close(subject: string, secret: string) {
  if (open.get(subject) === secret) open.delete(subject)
}

/** Takes one payment in Stripe's sheet. If the sheet reports a failure, asks Stripe whether the client paid. */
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
