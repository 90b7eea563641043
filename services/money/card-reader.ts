/*
 * Covers the server calls that a card reader needs: a connection token, a registered location and
 * a payment to collect. The last two run inside operation and send their requests through
 * callStripe, each with its own function for wording a refusal. Amounts come in as cents and leave
 * as dollars.
 */
import type { Cents } from '@/utils/money'
import { isRecord } from '@/utils/records'
import { callMakerApi } from '../backend/maker-api'
import { type Answer, refusal } from '../backend/request'
import { signedInUser } from '../backend/signed-in-user'
import {
  accountIfKnown,
  callStripe,
  inDollars,
  obstacleOr,
  operation,
  required,
  serverMessage,
} from './stripe-api'

/**
 * All four amounts are in cents, including those in the log details below; only the request body
 * is converted.
 */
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

/** Gets the secret that the card reader needs to connect. */
export async function fetchTokenProvider(): Promise<string> {
  signedInUser()
  const { secret } = await callMakerApi('/stripe/connection-token')
  // Checked at run time because the reply is untyped, so a missing token fails here and not later
  // in the reader.
  if (typeof secret !== 'string') throw new Error('The server sent no connection token.')
  return secret
}

/** Registers her business address with Stripe, which her card reader needs, and returns Stripe's id for it. */
export const createTerminalLocation = (): Promise<string> =>
  operation('createTerminalLocation', {}, async () => {
    const describe = (reply: Answer) =>
      serverMessage(reply) || `Failed to create Terminal location: ${reply.status}`
    // This endpoint can report a failure inside an answer that callStripe accepts, so the body's
    // status is checked before the location is read.
    const { status, message, location } = await callStripe('/stripe/create-location-id', undefined, describe)
    if (status === 'error') throw refusal(message ? String(message) : 'Location setup failed')
    // An empty id is refused as well, since String would otherwise pass it on as if it were a
    // location.
    if (!isRecord(location) || !location.id) throw new Error('Invalid location response')
    return String(location.id)
  })

/** Prepares the payment before the client holds the card to the phone. */
export const createTapToPayIntent = (request: TapToPayIntentRequest): Promise<{ client_secret: string }> => {
  const { user_id: userId, client_id, totalAmount, feeAmount } = request
  const details = { userId, client_id, total_amount: totalAmount, fee_amount: feeAmount }
  return operation('createTapToPayIntent', details, async () => {
    // Runs before the account is looked up or anything is sent. A total of 0 is refused like a
    // missing one.
    if (!totalAmount || !userId) throw new Error('Missing required fields for Tap to Pay')
    // The request is spread first so that the later fields win: an empty or absent paymentName
    // becomes the default. 5710 cents go out as 57.1.
    const body = inDollars({
      ...request,
      paymentName: request.paymentName || 'Beauty service payment',
      account_id: await accountIfKnown(userId),
    })
    const describe = obstacleOr(({ status }) => `Failed to create payment intent: ${status}`)
    return required(await callStripe('/stripe/tap-to-pay', body, describe), 'client_secret')
  })
}
