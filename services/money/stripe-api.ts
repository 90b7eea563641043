import { type Cents, toDollars } from '@/utils/money'
import type { UnknownRecord } from '@/utils/records'
import { breadcrumb } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import type { Answer } from '../backend/request'
import { supabase } from '../backend/supabase'

export const operation = operationsOf('stripePaymentBackend')
const note = (step: string) => breadcrumb(`StripePaymentBackend: ${step}`)

/** What Stripe's payment sheet needs to open. The last two are secrets and go nowhere else. */
export type PaymentSheetParams = { customer: string; ephemeralKey: string; paymentIntent: string }

export const statusOf = ({ status }: Answer) => `HTTP error! status: ${status}`

export const serverMessage = ({ body }: Answer) => (typeof body.message === 'string' ? body.message : '')

/** The server's words if something is in the way, since she can do something about that. Else those of `describe`. */
export const obstacleOr = (describe: (reply: Answer) => string) => (reply: Answer) =>
  (reply.status === 409 && serverMessage(reply)) || describe(reply)

const messageOrStatus = (reply: Answer) => serverMessage(reply) || statusOf(reply)

export const messageWithDetails = (reply: Answer) =>
  [serverMessage(reply) || reply.text || statusOf(reply), reply.body.details].filter(Boolean).join(' - ')

/** Calls the part of the maker's API that deals with Stripe. */
export async function callStripe(
  path: string,
  body?: UnknownRecord,
  describe: (answer: Answer) => string = messageOrStatus,
): Promise<UnknownRecord> {
  note(`Requesting ${path}`)
  return callMakerApi(path, { body, describe })
}

/** Returns these parts of an answer, and fails if one is missing. */
export function required<Name extends string>(reply: UnknownRecord, ...names: Name[]): Record<Name, string> {
  const missing = names.filter(name => typeof reply[name] !== 'string' || !reply[name])
  if (missing.length) throw new Error(`The server's answer lacks ${missing.join(', ')}.`)
  return Object.fromEntries(names.map(name => [name, reply[name]])) as Record<Name, string>
}

export const fetchSheetParams = async (
  path: string,
  body: UnknownRecord,
  describe?: (reply: Answer) => string,
) => required(await callStripe(path, body, describe), 'customer', 'ephemeralKey', 'paymentIntent')

/** Returns the id of her Stripe account, or null if she has none. */
export async function findAccount(userId: string): Promise<string | null> {
  const { data } = await supabase
    .from('stripe_accounts')
    .select('account_id')
    .eq('user_id', userId)
    .maybeSingle()
    .throwOnError()
  note(data?.account_id ? 'Account found' : 'No account found')
  return data?.account_id || null
}

/** Like `findAccount`, but fails with "No account found" if she has none. */
export const fetchAccount = (userId: string): Promise<string> =>
  operation('fetchAccount', { userId }, async () => {
    const account = await findAccount(userId)
    if (!account) throw new Error('No account found')
    return account
  })

/** A payment without an appointment doesn't need the id, because the server can find her account by itself. */
export const accountIfKnown = (userId: string): Promise<string | undefined> =>
  fetchAccount(userId).catch(() => undefined)

type Amounts = Partial<Record<'totalAmount' | 'feeAmount' | 'baseAmount' | 'tipAmount', Cents>>

/** The server takes client payments in dollars. Payouts and its own figures are in cents. */
export const inDollars = (body: Amounts & UnknownRecord) => ({
  ...body,
  totalAmount: body.totalAmount && toDollars(body.totalAmount),
  feeAmount: body.feeAmount && toDollars(body.feeAmount),
  baseAmount: body.baseAmount && toDollars(body.baseAmount),
  tipAmount: body.tipAmount && toDollars(body.tipAmount),
})
