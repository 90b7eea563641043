/*
 * Brings payouts and client payments into one shape, so that a single list can be sorted, filtered
 * and searched. `mergeFeed` does the conversion and puts the newest first. `selectFromFeed` then
 * works on that list for a chosen view and relies on its order: "newest" has no sorter of its own,
 * and "oldest" merely turns the list round.
 */
import type { StripePayout } from '@/services/money/payouts'
import type { TransactionRecord } from '@/services/money/transactions'
import { type Cents, formatMoney } from '@/utils/money'
import { toSearchText } from '@/utils/names'

type Entry = {
  /**
   * Starts with the kind of record, so a payout and a payment with the same id don't clash.
   */
  key: string
  /**
   * Matched against the `types` in `feedKinds`.
   */
  type: string
  amount: Cents
  /** In milliseconds. */
  date: number
  /** What a search looks in, worked out once and not for every letter she types. */
  text: string
}

/** A transfer to her bank, or a payment from a client. */
export type FeedItem =
  (Entry & { payout: StripePayout }) | (Entry & { payout?: undefined; transaction: TransactionRecord })

/**
 * `created` is in seconds and `date` in milliseconds. A payout without a time is dated to the
 * moment of merging, which puts it near the top.
 */
const fromPayout = (payout: StripePayout): FeedItem => ({
  key: `payout-${payout.id}`,
  type: 'payout',
  amount: payout.amount,
  date: payout.created ? payout.created * 1000 : Date.now(),
  text: formatMoney(payout.amount),
  payout,
})

/**
 * A payment that is all tip becomes a "tip" whatever its own type, and one without a type becomes
 * an "appointment". The record is copied with the total and name filled in, so the original stays
 * as it was.
 */
function fromTransaction(transaction: TransactionRecord): FeedItem {
  const { kind, id, updated_at, total_amount, amount, tip_amount, client_name, service_name } = transaction
  // A total of 0 must fall back as well, which `??` wouldn't do: 0 and 900 give 900.
  const total = total_amount || amount
  return {
    key: `${kind}-${id}`,
    type: tip_amount > 0 && tip_amount === total ? 'tip' : (transaction.type ?? 'appointment'),
    amount: total,
    date: Date.parse(updated_at),
    text: [client_name, service_name].map(name => toSearchText(name ?? '')).join('\n'),
    transaction: { ...transaction, total_amount: total, name: service_name ?? 'Transaction' },
  }
}

/** Puts everything in one list, newest first. At the same moment, payouts come first, then deposits. */
export const mergeFeed = (
  payouts: StripePayout[],
  deposits: TransactionRecord[],
  payments: TransactionRecord[],
): FeedItem[] =>
  [...payouts.map(fromPayout), ...[...deposits, ...payments].map(fromTransaction)]
    .filter(({ type, amount }) => type === 'payout' || amount !== 0)
    .sort((one, other) => other.date - one.date)

/**
 * A type that isn't listed here, such as "gift-card", shows up under "All" alone.
 */
export const feedKinds = [
  { key: 'all', label: 'All', icon: 'grid' },
  { key: 'payouts', label: 'Payouts', icon: 'arrow-up-right', types: ['payout'] },
  { key: 'appointments', label: 'Appointments', icon: 'calendar', types: ['appointment', 'service'] },
  { key: 'tips', label: 'Tips', icon: 'heart', types: ['tip'] },
  { key: 'deposits', label: 'Deposits', icon: 'shield', types: ['deposit'] },
  { key: 'quick-pay', label: 'Quick Pay', icon: 'zap', types: ['quick-pay'] },
  { key: 'fees', label: 'Fees', icon: 'slash', types: ['no-show', 'late-cancellation'] },
] as const

type FeedKind = (typeof feedKinds)[number]['key']

/**
 * "instant" is a method and not a status, so `hasStatus` treats it separately.
 */
export const payoutStatuses = [
  { value: 'all', label: 'All Status' },
  { value: 'pending', label: 'Pending' },
  { value: 'in_transit', label: 'In Transit' },
  { value: 'completed', label: 'Completed' },
  { value: 'canceled', label: 'Canceled' },
  { value: 'instant', label: 'Instant' },
]

export type FeedView = {
  kind: FeedKind
  /** Only used for payouts. */
  status: string
  /**
   * "newest", or a name that `orders` doesn't have, leaves the list as it is.
   */
  sort: string
}

export const plainView: FeedView = { kind: 'all', status: 'all', sort: 'newest' }

function hasStatus({ status, method }: StripePayout, wanted: string): boolean {
  if (wanted === 'all') return true
  if (wanted === 'instant') return method === 'instant'
  const known = status.toLowerCase()
  // Stripe's "paid" is what she knows as "Completed".
  return known === wanted || (wanted === 'completed' && known === 'paid')
}

/**
 * `reverse` and `sort` change a list in place, hence the copies. Equal amounts stay newest first,
 * while "oldest" also turns round entries of the same moment.
 */
const orders: Record<string, (items: FeedItem[]) => FeedItem[]> = {
  oldest: items => [...items].reverse(),
  'price-high': items => [...items].sort((one, other) => other.amount - one.amount),
  'price-low': items => [...items].sort((one, other) => one.amount - other.amount),
}

/** Filters and sorts the list as she has chosen, and searches payments by client and service, payouts by amount. */
export function selectFromFeed(items: FeedItem[], { kind, status, sort }: FeedView, query = ''): FeedItem[] {
  // Stays empty for "all", which has no `types`. The filter below therefore checks for "all"
  // first.
  const types: readonly string[] | undefined = feedKinds.flatMap(one =>
    one.key === kind && 'types' in one ? one.types : [],
  )
  // Prepared like the names in `text`, so " zoe" finds "Zoë".
  const wanted = toSearchText(query)
  const found = items.filter(
    item =>
      (kind === 'all' || types.includes(item.type)) &&
      (kind !== 'payouts' || !item.payout || hasStatus(item.payout, status)) &&
      item.text.includes(wanted),
  )
  return orders[sort]?.(found) ?? found
}
