import type { Cents } from '@/utils/money'
import { logAppError } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import type { Answer } from '../backend/request'
import { signedInUser } from '../backend/signed-in-user'
import { accountIfKnown, callStripe, inDollars, operation, required, serverMessage } from './stripe-api'

type TapToPayIntentRequest = {
  totalAmount: Cents
  feeAmount: Cents
  paymentName?: string
  user_id: string
  client_id?: string
  baseAmount: Cents
  tipAmount: Cents
  tipType: 'none' | 'percentage' | 'custom'
}

type TerminalLocationResponse = {
  /** "error" comes with a message that says what she has to set up first. */
  status: 'success' | 'error'
  message?: string
  location?: { id: string }
}

/** The secret with which the card reader connects. */
export async function fetchTokenProvider(): Promise<string> {
  signedInUser()
  const { secret } = await callMakerApi('/stripe/connection-token')
  if (typeof secret !== 'string') throw new Error('The server sent no connection token.')
  return secret
}

export const onReaderFailure = (error: unknown) => void logAppError(error, 'initializeTerminal', '_layout')

/** Where her card reader stands, as Stripe wants to know it. */
export const createTerminalLocation = (): Promise<TerminalLocationResponse> =>
  operation('createTerminalLocation', {}, async () => {
    const describe = (reply: Answer) =>
      serverMessage(reply) || `Failed to create Terminal location: ${reply.status}`
    return (await callStripe('/stripe/create-location-id', undefined, describe)) as TerminalLocationResponse
  })

/** Prepares the payment that the card is then held to the phone for. */
export const createTapToPayIntent = (request: TapToPayIntentRequest): Promise<{ client_secret: string }> => {
  const { user_id: userId, client_id, totalAmount, feeAmount } = request
  const details = { userId, client_id, total_amount: totalAmount, fee_amount: feeAmount }
  return operation('createTapToPayIntent', details, async () => {
    if (!totalAmount || !userId) throw new Error('Missing required fields for Tap to Pay')
    const body = inDollars({
      ...request,
      paymentName: request.paymentName || 'Beauty service payment',
      account_id: await accountIfKnown(userId),
    })
    const describe = ({ status }: Answer) => `Failed to create payment intent: ${status}`
    return required(await callStripe('/stripe/tap-to-pay', body, describe), 'client_secret')
  })
}
