/*
 * Turns loosely shaped server data about members of a plan into fixed shapes. `toSubscriberRecord`
 * looks up each value under several names and converts it, so that a missing or unusable value
 * becomes null instead of an error. `redemptionsOf` works from ledger entries instead and derives
 * the history of used credits from them. Nothing here keeps state or calls a server.
 */
import { isRecord, parseJson, type UnknownRecord } from '@/utils/records'

/** A subscriber as the server describes them. Its versions name things differently, so most fields exist twice. */
export type SubscriberRecord = {
  id: string | null
  subscription_id: string | null
  stripe_subscription_id: string | null
  customer_id: string | null
  /** One of Stripe's statuses. */
  status: string | null
  subscription_status: string | null
  cancel_at_period_end: boolean
  current_period_start: string | null
  current_period_end: string | null
  created_at: string | null
  client_name: string | null
  client_email: string | null
  customer_name: string | null
  customer_email: string | null
  credit_balance: number | null
  credits_available: number | null
  credits_remaining: number | null
  credits_used: number | null
  redeem_history: UnknownRecord[] | null
  redemptions: UnknownRecord[] | null
}

/**
 * Both ids have to match, and null matches null, so two records that carry only one of the ids can
 * still be compared.
 */
export const isSameSubscriber = (one: SubscriberRecord, other: SubscriberRecord) =>
  one.id === other.id && one.stripe_subscription_id === other.stripe_subscription_id

/**
 * Zero, false and empty text count as present. A balance of 0 therefore wins over a later name.
 */
const present = (value: unknown) => value !== undefined && value !== null

/**
 * The order of the names is their priority: the first one with a present value decides.
 */
const firstOf = (record: UnknownRecord, ...names: string[]): unknown =>
  names.map(name => record[name]).find(present)

export const toText = (value: unknown): string | null =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : null

/** Accepts numbers, also as text. */
export function toNumber(value: unknown): number | null {
  // Blank text has to be ruled out first, because `Number('')` is 0 and would pass for a real
  // balance. So '12' gives 12, while '', 'abc' and 'Infinity' give null.
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')
  return isNumeric && Number.isFinite(Number(value)) ? Number(value) : null
}

/** Reads one subscriber, whichever names the server used. */
export function toSubscriberRecord(raw: UnknownRecord): SubscriberRecord {
  const text = (...names: string[]) => toText(firstOf(raw, ...names))
  const client = isRecord(raw.client) ? raw.client : {}
  const summary = isRecord(raw.credit_summary) ? raw.credit_summary : {}
  /** The first field that is there counts, even if it isn't a number. */
  const credits = (names: string[], summaryNames: string[]) =>
    firstOf(raw, ...names) ?? firstOf(summary, ...summaryNames)

  // Null means that no list came, an empty array that nothing was redeemed. The sum below depends
  // on that difference.
  const list = firstOf(raw, 'redeem_history', 'redemptions', 'redeemHistory', 'redeem_history_json')
  const history = Array.isArray(list) ? list.filter(isRecord) : null
  // The names run from the most to the least specific, and `credit_summary` is asked only if the
  // record itself has none of them. With just `credit_balance: '12'`, this is 12 while
  // `credits_remaining` stays null.
  const available = toNumber(
    credits(
      ['credits_available', 'credits_remaining', 'remaining_credits', 'credit_balance', 'balance_credits'],
      ['credits_available', 'credits_remaining', 'remaining'],
    ),
  )
  // Stands in for the used credits only when neither the record nor its summary states them.
  // Entries with 30 and '15' give 45, an entry without a readable number adds 0, and without a
  // history this is undefined, which ends up as null.
  const spent = history?.reduce(
    (sum, entry) =>
      sum + (toNumber(firstOf(entry, 'credits_used', 'credits', 'amount', 'credit_delta')) ?? 0),
    0,
  )
  return {
    id: text('id'),
    subscription_id: text('subscription_id'),
    stripe_subscription_id: text('stripe_subscription_id'),
    customer_id: text('customer_id'),
    status: text('status', 'subscription_status'),
    subscription_status: text('subscription_status', 'status'),
    cancel_at_period_end: Boolean(raw.cancel_at_period_end),
    current_period_start: text('current_period_start'),
    current_period_end: text('current_period_end'),
    created_at: text('created_at', 'subscription_created_at'),
    client_name: text('client_name', 'customer_name') ?? toText(client.name),
    client_email: text('client_email', 'customer_email') ?? toText(client.email),
    customer_name: text('customer_name', 'client_name'),
    customer_email: text('customer_email', 'client_email'),
    credits_available: available,
    credits_remaining: toNumber(credits(['credits_remaining', 'remaining_credits'], ['credits_remaining'])),
    credit_balance: toNumber(
      credits(
        ['credit_balance', 'credits_available', 'credits_remaining', 'remaining_credits', 'balance_credits'],
        ['credit_balance', 'balance'],
      ) ?? available,
    ),
    credits_used: toNumber(
      credits(
        ['credits_used', 'used_credits', 'total_credits_used', 'redeemed_credits'],
        ['credits_used', 'used'],
      ) ?? spent,
    ),
    redeem_history: history,
    redemptions: history,
  }
}

/** One change of a member's credits. */
export type LedgerEntry = {
  id: string
  appointment_id: number | null
  /**
   * Below zero when credits are spent, above zero when they are granted or given back.
   */
  delta: number
  reason: string
  created_at: string
  metadata: unknown
}

/**
 * The metadata may come as an object or as JSON text, so text is parsed first.
 */
function getReversedLedgerId({ metadata }: LedgerEntry): string | null {
  const details = typeof metadata === 'string' ? parseJson(metadata) : metadata
  return isRecord(details) && typeof details.reversed_ledger_id === 'string'
    ? details.reversed_ledger_id
    : null
}

/** The credits that a member has used, without those that were given back. */
export function redemptionsOf(entries: LedgerEntry[]) {
  // A reversal names the entry that it undoes, so that entry is dropped whole. With redemptions of
  // -45 and -20 and a reversal of the second, only one with 45 used credits remains. A reversal
  // that names no entry puts null into the set, which matches no id.
  const reversed = new Set(entries.filter(({ reason }) => reason === 'reversal').map(getReversedLedgerId))
  return entries
    .filter(({ id, reason }) => reason === 'service_redeem' && !reversed.has(id))
    .map(({ appointment_id, created_at, delta, reason, metadata }) => ({
      appointment_id,
      created_at,
      credits_used: Math.max(-delta, 0),
      reason,
      metadata,
    }))
}
