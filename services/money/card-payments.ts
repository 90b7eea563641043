import { settings } from '@/constants/settings'
import { paymentSheet } from '@/platform/card-payments'
import type { PaymentSheetEnding, PaymentSheetRequest } from '@/platform/card-payments/types'
import { asNotBegun, Failure } from '@/utils/failure'
import { operationsOf } from '../backend/operation'
import { forgetPayments, type OpenPayment, rememberPayment } from './open-payments'
import { buildPaymentSheetAppearance } from './payment-sheet-appearance'
import type { PaymentSheetParams } from './stripe-api'

type SheetWords = Omit<PaymentSheetRequest, keyof PaymentSheetParams | 'appearance'>

type CardPayment = Pick<OpenPayment, 'kind' | 'amount'> & {
  userId: string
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
 * Takes one payment in Stripe's sheet. If the sheet reports a failure, asks Stripe whether the client paid. The payment
 * is remembered until that is certain, and a failed one too, because it may still go through later.
 */
export const takeCardPayment = ({
  userId,
  kind,
  amount,
  start,
  isOver,
  words,
}: CardPayment): Promise<PaymentSheetEnding> =>
  operationsOf('cardPayments')('takeCardPayment', { userId, kind }, async () => {
    // Nothing is charged before the sheet is open.
    const params = await start().catch(error => {
      throw asNotBegun(error)
    })
    if (isOver()) return { status: 'cancelled' }
    const id = params.paymentIntent
    await rememberPayment(userId, { kind, id, amount })
    const ending = await paymentSheet.present({
      ...params,
      ...words,
      appearance: buildPaymentSheetAppearance(),
    })
    if (ending.status === 'failed') {
      const state = await paymentSheet.look(id).catch(cause => {
        throw new Failure('unanswered', { cause })
      })
      if (state !== 'paid') return ending
    }
    await forgetPayments(userId, { id })
    return ending.status === 'failed' ? { status: 'paid' } : ending
  })
