/*
 * Takes card payments in the browser with the help of the simulation. `present` reads the amount
 * of the payment, asks for a card in a dialog and confirms the payment with it, while `look` reads
 * only the state. The provider hands its token function to the browser's card reader and adds
 * nothing around its children.
 */
import { useEffect } from 'react'
import { isRecord } from '@/utils/records'
import { connectWith } from '../card-reader/index.web'
import { simulate } from '../simulation'
import { askForCard } from './card-dialog.web'
import type { CardPaymentsApi, PaymentState } from './types'

export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({
  fetchTokenProvider,
  children,
}) => {
  useEffect(() => connectWith(fetchTokenProvider), [fetchTokenProvider])
  return children
}

async function readIntent(secret: string) {
  const path = `stripe/intent?client_secret=${encodeURIComponent(secret)}`
  const intent = await simulate(path, undefined, 'GET')
  if (!isRecord(intent)) throw new Error('The server sent no payment.')
  return { cents: Number(intent.amount), state: intent.status as PaymentState }
}

export const paymentSheet: CardPaymentsApi['paymentSheet'] = {
  async present({ paymentIntent, merchantName, appearance }) {
    const { cents } = await readIntent(paymentIntent)
    return askForCard(merchantName, cents, appearance, async card => {
      try {
        await simulate('stripe/confirm', { client_secret: paymentIntent, card })
        return { status: 'paid' }
      } catch (error) {
        // Returned rather than thrown, so that the dialog closes with a "failed" ending and
        // `present` doesn't reject.
        return { status: 'failed', code: 'Failed', message: error instanceof Error ? error.message : '' }
      }
    })
  },

  async look(paymentIntent) {
    try {
      return (await readIntent(paymentIntent)).state
    } catch (error) {
      // Only a 404 says something about the payment itself. After any other error its state is
      // unknown, so the caller gets the error.
      if (isRecord(error) && error.status === 404) return 'void'
      throw error
    }
  },
}
