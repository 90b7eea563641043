/*
 * Merges one fixed set of payouts, deposits and payments, then checks which rows each view and
 * search picks from it, and in what order. The ids are short words, so an expected list reads as
 * the rows on screen.
 */
import { expect, test } from 'vitest'
import type { StripePayout } from '@/services/money/payouts'
import type { TransactionRecord } from '@/services/money/transactions'
import { cents } from '@/utils/money'
import { type FeedView, mergeFeed, plainView, selectFromFeed } from './feed'

/**
 * Payments keep this text, while `payout` turns it into Unix seconds. The same minute therefore
 * gives the same moment for both.
 */
const at = (minute: number) => new Date(Date.UTC(2026, 2, 14, 12, minute)).toISOString()

const payment = (id: string, minute: number, total: number, more: Partial<TransactionRecord> = {}) =>
  ({
    kind: 'payment',
    id,
    updated_at: at(minute),
    paid: true,
    amount: cents(total),
    total_amount: cents(total),
    tip_amount: cents(0),
    type: 'appointment',
    client_name: 'Walk-in Client',
    ...more,
  }) as TransactionRecord

const payout = (id: string, minute: number, amount: number, more: Partial<StripePayout> = {}) =>
  ({
    id,
    amount,
    created: Date.parse(at(minute)) / 1000,
    status: 'paid',
    method: 'standard',
    ...more,
  }) as StripePayout

/**
 * Three entries share minute 5 to test the order of ties. "thanks" consists wholly of its tip, 500
 * of 500, "old" has a total of 0 and falls back to its amount of 900, and "nothing" is worth 0 and
 * must disappear.
 */
const feed = mergeFeed(
  [
    payout('sent', 5, 1250),
    payout('waiting', 1, 10000, { status: 'pending' }),
    payout('fast', 0, 700, { status: 'canceled', method: 'instant' }),
  ],
  [payment('asked', 5, 2000, { kind: 'deposit', type: 'deposit', paid: false, client_name: null })],
  [
    payment('cut', 5, 4500, {
      client_name: 'Zoë Castellanos',
      service_name: 'Dry Cut',
      tip_amount: cents(500),
    }),
    payment('thanks', 4, 500, { tip_amount: cents(500) }),
    payment('nothing', 3, 0),
    payment('old', 2, 900, { type: null, total_amount: cents(0), amount: cents(900) }),
  ],
)

/**
 * Newest first, without "nothing".
 */
const everything = ['sent', 'asked', 'cut', 'thanks', 'old', 'waiting', 'fast']

// "45" finds nothing although "cut" is worth $45.00, because payments are searched by names and
// payouts by amount. "asked" has no client name at all, so "walk" doesn't find it.
test.each<[string, Partial<FeedView> & { query?: string }, string[]]>([
  ['everything: at the same moment payouts come first, then deposits, then payments', {}, everything],
  ['the oldest first', { sort: 'oldest' }, [...everything].reverse()],
  ['the highest first', { sort: 'price-high' }, ['waiting', 'cut', 'asked', 'sent', 'old', 'fast', 'thanks']],
  ['tips, including a payment that is nothing but a tip', { kind: 'tips' }, ['thanks']],
  ['appointments, including payments without a type', { kind: 'appointments' }, ['cut', 'old']],
  ['completed payouts', { kind: 'payouts', status: 'completed' }, ['sent']],
  ['instant payouts of any status', { kind: 'payouts', status: 'instant' }, ['fast']],
  ['a client, without the accent', { query: ' zoe' }, ['cut']],
  ['a service', { query: 'DRY' }, ['cut']],
  ['walk-in clients', { query: 'walk' }, ['thanks', 'old']],
  ['an amount as she reads it', { query: '$12.50' }, ['sent']],
  ['the beginning of an amount', { query: '12.5' }, ['sent']],
  ['an amount that only a client has paid', { query: '45' }, []],
])('%s', (_, { query, ...view }, ids) => {
  // A row of the table names just what differs from the plain view.
  const shown = selectFromFeed(feed, { ...plainView, ...view }, query)
  // Takes off the part up to the first hyphen, such as "payout-", which leaves the id.
  expect(shown.map(({ key }) => key.replace(/^\w+-/, ''))).toEqual(ids)
})

test('a row is named after its service, and its total is what was paid', () => {
  // Checking `payout` inside the callback also tells TypeScript that the other items have a
  // `transaction`.
  const rows = feed.flatMap(item => (item.payout ? [] : [item.transaction]))
  expect(rows.map(({ name, total_amount }) => [name, total_amount])).toEqual([
    ['Transaction', 2000],
    ['Dry Cut', 4500],
    ['Transaction', 500],
    ['Transaction', 900],
  ])
})
