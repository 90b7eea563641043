import { Failure } from '@/utils/failure'
import { type Cents, cents } from '@/utils/money'
import { callStripe, fetchAccount, findAccount, operation, required } from './stripe-api'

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
}

export type StripeBalance = {
  available: Cents
  pending: Cents
  inTransit: Cents
  instantAvailable: Cents
  pendingPayouts: StripePayout[]
}

/** Without `success` no money moves, and the message says why. */
type PayoutReply = { success: boolean; message?: string }

/** Without a Stripe account there is no money yet, and nothing to ask for. */
export const fetchStripeBalance = (userId: string): Promise<StripeBalance> =>
  operation('fetchStripeBalance', { userId }, async () => {
    const account_id = await findAccount(userId)
    const reply = account_id ? await callStripe('/stripe/balance', { account_id }) : {}
    const {
      available,
      pending,
      inTransit,
      instantAvailable,
      pendingPayouts = [],
    } = reply as Partial<
      Omit<StripeBalance, 'pendingPayouts'> & { pendingPayouts: (Partial<StripePayout> & { id: string })[] }
    >
    return {
      available: available ?? cents(0),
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
      })),
    }
  })

export type PayoutMethod = 'standard' | 'instant'

/** Moves money from her balance to her bank. The same `requestId` again moves nothing, and gets the first answer. */
export const createPayout = (
  userId: string,
  method: PayoutMethod,
  amount: Cents,
  requestId: string,
): Promise<PayoutReply> =>
  operation('createPayout', { userId, method, amount }, async () => {
    // The server goes by its own records; without an account she is told so at once.
    await fetchAccount(userId)
    return (await callStripe('/stripe/payout', { method, amount, request_id: requestId })) as PayoutReply
  }).catch(error => {
    // A server that broke down may have sent the money first.
    throw Number(error.status) >= 500 ? new Failure('unanswered', { cause: error }) : error
  })

/** An address that opens her account at Stripe, once. */
export const createLoginLink = (accountId: string): Promise<string> =>
  operation('createLoginLink', { account_id: accountId }, async () => {
    const describe = () => 'Failed to create login link'
    return required(await callStripe('/api/create-login-link', { account_id: accountId }, describe), 'url')
      .url
  })
