/*
 * Checks the initials, labels and amounts shown for a payment, with tables of small records that
 * hold just the fields in question.
 */
import { expect, test } from 'vitest'
import type { TransactionRecord } from '@/services/money/transactions'
import { getClientInitials, getTransactionLabel, getTypeLabel, splitTotal } from './describe-transaction'

// Middle names and extra spaces are passed over. A walk-in client has no initials, just like a
// missing name.
test.each([
  ['Alba Berit Cole', 'AC'],
  ['alba', 'A'],
  [' Zoë  Ünal ', 'ZÜ'],
  ['Walk-in Client', ''],
  [' ', ''],
  [null, ''],
])('the initials of "%s" are "%s"', (name, initials) => expect(getClientInitials(name)).toBe(initials))

const of = (fields: Partial<TransactionRecord> | Record<string, unknown>) => fields as TransactionRecord

// "gift-card" is in neither table, so the label falls back to the service and the type to its own
// text without the hyphen.
test.each([
  [{ name: 'Gel manicure', type: 'tip' }, 'Gel manicure', 'Tip'],
  [{ type: 'no-show' }, 'No-show fee', 'No-show Fee'],
  [{ type: 'service' }, 'Appointment', 'Service'],
  [{ type: 'gift-card', service_name: 'Balayage' }, 'Balayage', 'gift card'],
  [{ type: null, appointment_id: 7 }, 'Payment', 'Appointment'],
  [{ type: null, appointment_id: null }, 'Payment', 'Quick Pay'],
])('%j reads "%s", of the type "%s"', (fields, label, type) => {
  expect(getTransactionLabel(of(fields))).toBe(label)
  expect(getTypeLabel(of(fields))).toBe(type)
})

// A deposit counts wholly as service, 3140 and not 3000. A total of 0 gives way to the amount,
// 2500.
test.each([
  ['appointment', 5500, 5000, 500, { total: 5500, service: 5000, tip: 500 }],
  ['deposit', 3140, 3000, 0, { total: 3140, service: 3140, tip: 0 }],
  ['tip', 1000, 1000, 0, { total: 1000, service: 1000, tip: 1000 }],
  [null, 0, 2500, 0, { total: 2500, service: 2500, tip: 0 }],
])('%s of %i, %i and %i cents', (type, total_amount, amount, tip_amount, parts) =>
  expect(splitTotal(of({ type, total_amount, amount, tip_amount }))).toEqual(parts),
)
