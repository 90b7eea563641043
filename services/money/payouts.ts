import { Failure } from '@/utils/failure'
import { type Cents, cents } from '@/utils/money'
import { callStripe, fetchAccount, findAccount, operation } from './stripe-api'

export type StripePayout = {
  id: string
  amount: Cents
  currency: string
  /** Unix seconds */
  arrivalDate: number | null
  status: string
  method: PayoutMethod | null
  statementDescriptor: string | null
  /** Unix seconds */
  created: number | null
  /** With this id the app asked for it. */
  requestId: string | null
}

export type StripeBalance = {
  available: Cents
  pending: Cents
  inTransit: Cents
  instantAvailable: Cents
  pendingPayouts: StripePayout[]
}

/** If `success` is false, no money has moved and the message says why. */
export type PayoutReply = { success: boolean; message?: string }

/** Without a Stripe account she has no money there yet, so all figures are 0. */
export const fetchStripeBalance = (userId: string): Promise<StripeBalance> =>
  operation('fetchStripeBalance', { userId }, async () => {
    const account_id = await findAccount(userId)
    const reply = account_id ? await callStripe('/stripe/balance', { account_id }) : { available: 0 }
    if (typeof reply.available !== 'number') throw new Failure('broken')
    const {
      pending,
      inTransit,
      instantAvailable,
      pendingPayouts = [],
    } = reply as Partial<
      Omit<StripeBalance, 'pendingPayouts'> & {
        pendingPayouts: (Partial<StripePayout> & { id: string; request_id?: string })[]
      }
    >
    return {
      available: cents(reply.available),
      pending: pending ?? cents(0),
      inTransit: inTransit ?? cents(0),
      instantAvailable: instantAvailable ?? cents(0),
      pendingPayouts: pendingPayouts.map(payout => ({
        id: payout.id,
        amount: payout.amount ?? cents(0),
        currency: payout.currency ?? 'usd',
        arrivalDate: payout.arrivalDate ?? null,
        status: payout.status ?? 'pending',
        method: payout.method ?? null,
        statementDescriptor: payout.statementDescriptor ?? null,
        created: payout.created ?? null,
        requestId: payout.request_id ?? null,
      })),
    }
  })

export type PayoutMethod = 'standard' | 'instant'

/** Sends money from her balance to her bank. Repeating a `requestId` returns the first answer and moves nothing. */
export const createPayout = (
  userId: string,
  method: PayoutMethod,
  amount: Cents,
  requestId: string,
): Promise<PayoutReply> =>
  operation('createPayout', { userId, method, amount }, async () => {
    // The server finds the account by itself. This only tells her at once if she has none.
    await fetchAccount(userId)
    const reply = await callStripe('/stripe/payout', { method, amount, request_id: requestId })
    if (typeof reply.success !== 'boolean') throw new Failure('unanswered')
    return reply as PayoutReply
  }).catch(error => {
    // The server may have sent the money before it broke down.
    throw Number(error.status) >= 500 ? new Failure('unanswered', { cause: error }) : error
  })

/** Creates a link that opens her Stripe account. It works only once. Null if the server sends none. */
export const createLoginLink = (accountId: string): Promise<string | null> =>
  operation('createLoginLink', { account_id: accountId }, async () => {
    const describe = () => 'Failed to create login link'
    const { url } = await callStripe('/api/create-login-link', { account_id: accountId }, describe)
    return typeof url === 'string' && url ? url : null
  })
