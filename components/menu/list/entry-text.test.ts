/*
 * Runs one entry of every kind through entryText and compares the whole detail and price pair, so
 * that a change to plurals, signs or decimals shows up.
 */
import { expect, test } from 'vitest'
import type { MenuEntry } from '@/services/menu/whole-menu'
import { entryText } from './entry-text'

const plan = { membership_id: 'a', price: 99, interval: 'month', interval_count: 1, credits_per_cycle: 4 }

// A count of 0 must read like a count of 1.
test.each([
  [{ service_id: 1, price: 45, duration: 30 }, '30 minutes', '$45'],
  [{ package_id: 1, price: 45.5, duration: 90 }, '90 minutes', '$45.5'],
  [{ id: 'a', price_cents: 1250, duration_minutes: 10 }, '+10 minutes', '+$12.50'],
  [plan, '1 month • 4 credits', '$99'],
  [{ ...plan, interval_count: 0 }, '1 month • 4 credits', '$99'],
  [{ ...plan, interval: 'week', interval_count: 2 }, '2 weeks • 4 credits', '$99'],
])('%o', (entry, detail, price) => expect(entryText(entry as MenuEntry)).toEqual({ detail, price }))
