import { Failure, hasFailed } from '@/utils/failure'
import { isRecord, isUuid, type UnknownRecord } from '@/utils/records'
import { logAppError } from '../backend/log'
import { apiPath, callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { type Answer, messageOf } from '../backend/request'
import { type Row, supabase } from '../backend/supabase'
import {
  type LedgerEntry,
  redemptionsOf,
  type SubscriberRecord,
  toSubscriberRecord,
} from './subscriber-records'

export type Subscribers = {
  list: SubscriberRecord[]
  /** True when the server doesn't know this call, and the list comes from the tables instead. */
  isApiMissing: boolean
}

/** A screen asks for a subscriber by subscription or by client. */
export type SubscriberKey = { subscriptionId?: string; clientId?: number }

const operation = operationsOf('subscribers')

/** Reads from the maker's API, which may also refuse with status 200. */
async function read(path: string, what: string): Promise<UnknownRecord> {
  const describe = (answer: Answer) => messageOf(answer) || `Unable to load ${what} (HTTP ${answer.status}).`
  const reply = await callMakerApi(path, { method: 'GET', describe })
  if (reply.status !== 'error') return reply
  throw new Failure('broken', { message: describe({ status: 200, body: reply, text: '' }), status: 200 })
}

const clientColumns =
  `client:client_info(full_name, email, links:client_beautician(full_name, email))` as const
const rowColumns = `*, ${clientColumns}, balance:membership_credit_balance(balance),
  ledger:membership_credit_ledger(id, appointment_id, delta, reason, created_at, metadata)` as const

type Contact = { full_name: string | null; email: string | null }
type Client = (Contact & { links: Contact[] }) | null

type SubscriptionRow = Row<'membership_subscriptions'> & {
  client: Client
  balance: { balance: number } | null
  ledger: LedgerEntry[]
}

const subscriptionsOf = (userId: string, membershipId: string) =>
  supabase
    .from('membership_subscriptions')
    .select(rowColumns)
    .eq('membership_id', membershipId)
    .eq('provider_user_id', userId)
    .order('created_at', { ascending: false })
    .order('created_at', { referencedTable: 'ledger', ascending: false })

/** Everybody who subscribes to the plan, the newest first. If the maker's API can't say, the tables can. */
export const fetchSubscribers = (
  userId: string,
  membershipId: string,
  { isApiMissing = false } = {},
): Promise<Subscribers> =>
  operation('fetchSubscribers', { userId, membershipId }, async () => {
    let failure: unknown
    if (!isApiMissing) {
      try {
        const reply = await read(apiPath`/memberships/${membershipId}/subscribers`, 'subscribers')
        const list = reply.data ?? reply.subscribers
        return {
          list: Array.isArray(list) ? list.filter(isRecord).map(toSubscriberRecord) : [],
          isApiMissing,
        }
      } catch (error) {
        failure = error
      }
    }
    const list = await loadSubscribersFromTables(userId, membershipId).catch(error => {
      throw failure ?? error
    })
    // When she is signed out, the tables look empty too. That doesn't mean that there is nobody.
    if (list.length === 0 && hasFailed(failure, 'signedOut')) throw failure
    const isGone = hasFailed(failure, 'gone')
    if (failure && !isGone) {
      void logAppError(failure, 'fetchSubscribers', 'subscribers', userId, { membershipId })
    }
    return { list, isApiMissing: isApiMissing || isGone }
  })

async function loadSubscribersFromTables(userId: string, membershipId: string): Promise<SubscriberRecord[]> {
  if (!isUuid(membershipId)) return []
  const { data: rows } = await subscriptionsOf(userId, membershipId).throwOnError()
  return withClients(
    userId,
    rows.map(row => ({
      ...row,
      balance: row.balance ?? { balance: row.ledger.reduce((sum, { delta }) => sum + delta, 0) },
    })),
  )
}

/** One subscriber, or null when there is none. Whatever the server leaves out is taken from `known`. */
export const fetchSubscriber = (
  userId: string,
  membershipId: string,
  { subscriptionId, clientId }: SubscriberKey,
  known?: SubscriberRecord | null,
): Promise<SubscriberRecord | null> =>
  operation('fetchSubscriber', { userId, membershipId }, async () => {
    if (!isUuid(membershipId) || !(subscriptionId || clientId)) return null
    let failure: unknown
    if (subscriptionId) {
      try {
        const path = apiPath`/memberships/${membershipId}/subscribers/${subscriptionId}`
        const reply = await read(path, 'subscriber')
        const subscriber = reply.data ?? reply.subscriber
        if (isRecord(subscriber)) return toSubscriberRecord({ ...known, ...subscriber })
      } catch (error) {
        failure = error
      }
    }
    const all = subscriptionsOf(userId, membershipId).limit(1)
    const rows = await (subscriptionId
      ? all.eq(isUuid(subscriptionId) ? 'id' : 'stripe_subscription_id', subscriptionId)
      : all.eq('client_id', Number(clientId))
    )
      .throwOnError()
      .then(
        ({ data }) => data,
        error => {
          throw failure ?? error
        },
      )
    const [subscriber] = await withClients(userId, rows)
    if (!subscriber && failure) throw failure
    return subscriber ?? null
  })

/** Some subscriptions don't name their client. Those are found by their Stripe customer. */
async function withClients(userId: string, rows: SubscriptionRow[]): Promise<SubscriberRecord[]> {
  const customerIds = rows.flatMap(row => (row.client ? [] : (row.stripe_customer_id ?? [])))
  const clients = new Map<string, Client>()
  if (customerIds.length > 0) {
    const { data, error } = await supabase
      .from('membership_customers')
      .select(`stripe_customer_id, ${clientColumns}`)
      .eq('provider_user_id', userId)
      .in('stripe_customer_id', customerIds)
    // Even without names, their credits and renewals are worth showing.
    if (error) void logAppError(error, 'withClients', 'subscribers', userId)
    for (const { stripe_customer_id, client } of data ?? []) clients.set(stripe_customer_id, client)
  }
  return rows.map(row => toRecord(row, row.client ?? clients.get(row.stripe_customer_id ?? '') ?? null))
}

function toRecord({ ledger, balance, ...row }: SubscriptionRow, client: Client): SubscriberRecord {
  const history = redemptionsOf(ledger)
  // What she wrote about a client goes before what the client entered.
  const link = client?.links[0]
  return toSubscriberRecord({
    ...row,
    client_name: link?.full_name || client?.full_name,
    client_email: link?.email ?? client?.email,
    credits_available: balance?.balance,
    redeem_history: history,
  })
}
