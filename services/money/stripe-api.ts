import { type Cents, toDollars } from '@/utils/money'
import type { UnknownRecord } from '@/utils/records'
import { breadcrumb } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import type { Answer } from '../backend/request'
import { supabase } from '../backend/supabase'

export const operation = operationsOf('stripePaymentBackend')
const note = (step: string) => breadcrumb(`StripePaymentBackend: ${step}`)

/** What Stripe's payment sheet opens with. Two of them are secrets: they go to the sheet and nowhere else. */
export type PaymentSheetParams = { customer: string; ephemeralKey: string; paymentIntent: string }

export const statusOf = ({ status }: Answer) => `HTTP error! status: ${status}`

export const serverMessage = ({ body }: Answer) => (typeof body.message === 'string' ? body.message : '')

const messageOrStatus = (reply: Answer) => serverMessage(reply) || statusOf(reply)

export const messageWithDetails = (reply: Answer) =>
  [serverMessage(reply) || reply.text || statusOf(reply), reply.body.details].filter(Boolean).join(' - ')

/** Asks the server for something that it does at Stripe. */
export async function callStripe(
  path: string,
  body?: UnknownRecord,
  describe: (answer: Answer) => string = messageOrStatus,
): Promise<UnknownRecord> {
  note(`Requesting ${path}`)
  return callMakerApi(path, { body, describe })
}

/** The parts of an answer without which a payment can't go on. */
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

/** The id of her Stripe account; null while she has none. */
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

/** The same, but fails with "No account found" while she has none. */
export const fetchAccount = (userId: string): Promise<string> =>
  operation('fetchAccount', { userId }, async () => {
    const account = await findAccount(userId)
    if (!account) throw new Error('No account found')
    return account
  })

/** The server knows her account by itself, so a payment without an appointment also goes on without the id. */
export const accountIfKnown = (userId: string): Promise<string | undefined> =>
  fetchAccount(userId).catch(() => undefined)

type Amounts = Partial<Record<'totalAmount' | 'feeAmount' | 'baseAmount' | 'tipAmount', Cents>>

/** The server takes what a client pays in dollars; payouts and its own figures are cents. */
export const inDollars = (body: Amounts & UnknownRecord) => ({
  ...body,
  totalAmount: body.totalAmount && toDollars(body.totalAmount),
  feeAmount: body.feeAmount && toDollars(body.feeAmount),
  baseAmount: body.baseAmount && toDollars(body.baseAmount),
  tipAmount: body.tipAmount && toDollars(body.tipAmount),
})
