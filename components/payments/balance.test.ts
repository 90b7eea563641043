/*
 * Checks the figures and the wording of payouts against a fixed clock, so the results don't depend
 * on the day of the run. The balance tests pass that clock in as `now` and build their payouts
 * relative to it. The tables below them hand in typed amounts, waiting times and statuses
 * directly. Amounts are in cents throughout.
 */
import { describe, expect, test } from 'vitest'
import type { StripeBalance, StripePayout } from '@/services/money/payouts'
import { cents } from '@/utils/money'
import { describeArrival, getFigures, getInstantCooldownEnd, getPayoutEligibleBalance } from './balance'
import { describePayout } from './describe-payout'
import { cleanAmount, describeCooldown, getInstantFee, readPayout } from './payout-amounts'

/**
 * A Friday. Without a zone the text is read as local time, and so are the expected dates, so the
 * tests agree in every time zone.
 */
const now = new Date('2026-03-13T12:00')
/**
 * In Unix seconds, as `created` is. A negative number lies ahead: `hoursAgo(-24)` is noon on March
 * 14.
 */
const hoursAgo = (hours: number) => now.getTime() / 1000 - hours * 3600

/**
 * The cast lets a payout leave out fields, so a test has to give those that the function it calls
 * depends on.
 */
const balance = (payouts: Partial<StripePayout>[], figures = {}) =>
  ({
    available: 0,
    pending: 0,
    inTransit: 0,
    instantAvailable: 0,
    pendingPayouts: payouts,
    ...figures,
  }) as StripeBalance

// The payouts made 47 hours and 1 hour ago count: 3000 + 2000 = 5000. The others drop out by age
// (49 hours), by method and by status. The newest one left has an arrival date a day ahead, which
// is used instead of its creation time.
test('only standard payouts of the last two days are in transit, and the newest gives the date', () => {
  const payout = { amount: cents(3000), status: 'pending', method: 'standard' } as const
  const figures = getFigures(
    balance([
      { ...payout, created: hoursAgo(47) },
      { ...payout, amount: cents(2000), status: 'paid', created: hoursAgo(1), arrivalDate: hoursAgo(-24) },
      { ...payout, created: hoursAgo(49) },
      { ...payout, created: hoursAgo(1), method: 'instant' },
      { ...payout, created: hoursAgo(1), status: 'in_transit' },
    ]),
    now,
  )
  expect(figures).toMatchObject({ inTransit: 5000, arrivalDate: new Date('2026-03-14T12:00') })
  expect(getFigures(balance([]), now).arrivalDate).toBeNull()
})

// Released on Friday the 13th, the two weekdays are Monday and Tuesday the 17th. From Saturday the
// 14th it is the 17th as well, and from Thursday the 12th it is Monday the 16th. A day that has
// passed is written as a date.
test.each([
  ['2026-03-13T23:00', '2026-03-16T08:00', 'Tomorrow'],
  ['2026-03-13T23:00', '2026-03-17T08:00', 'Today'],
  ['2026-03-13T23:00', '2026-03-18T08:00', 'Mar 17'],
  ['2026-03-14T10:00', '2026-03-14T10:00', 'Mar 17'],
  ['2026-03-12T10:00', '2026-03-14T10:00', 'Mar 16'],
])('released on %s, seen on %s: arrives "%s"', (released, today, text) =>
  expect(describeArrival(new Date(released), new Date(today))).toBe(text),
)

test('the transferable balance is the largest part, and never below zero', () => {
  // The parts aren't added up, which would give 6234.
  expect(getPayoutEligibleBalance(balance([], { available: 1234, pending: 5000 }))).toBe(5000)
  expect(getPayoutEligibleBalance(balance([], { available: -500 }))).toBe(0)
})

// Made at 11:50, the wait of 30 minutes ends at 12:20. After exactly half an hour the end equals
// `now`, which no longer counts as waiting. A missing time counts as 1970.
test.each([
  ['ten minutes ago', { created: hoursAgo(1 / 6) }, new Date('2026-03-13T12:20')],
  ['half an hour ago', { created: hoursAgo(1 / 2) }, null],
  ['without a time', { created: null }, null],
  ['in a future that a slow clock sees', { created: hoursAgo(-24), arrivalDate: hoursAgo(-24) }, null],
])('an instant payout made %s', (_, payout, end) => {
  // The standard payout made this very moment must not start a wait, or the end would be 12:30.
  const paid = balance([
    { created: hoursAgo(0), method: 'standard' },
    { method: 'instant', ...payout },
  ])
  expect(getInstantCooldownEnd(paid, now)).toEqual(end)
})

describe('the typed amount', () => {
  test.each<[string, string | undefined, number | undefined]>([
    ['$1,234.50', '1,234.50', 123450],
    ['12,50', '12,50', undefined],
    ['12.345', undefined, 0],
    ['1.2.', undefined, 0],
    ['.', '.', 0],
    ['', '', 0],
    ['0.5', '0.5', 50],
  ])('"%s" becomes "%s"', (typed, text, amount) => {
    expect(cleanAmount(typed)).toBe(text)
    // Where `cleanAmount` gives undefined, the fallback is read and not what was typed. The 0
    // beside "12.345" therefore says nothing about how `readPayout` takes that text.
    expect(readPayout(text ?? '')).toBe(amount)
  })

  test.each([
    [10000, 205],
    [50, 31],
  ])('sending %i cents at once costs %i', (amount, fee) => expect(getInstantFee(cents(amount))).toBe(fee))

  // Part of a second is dropped, not rounded up: 65.5 seconds read as 1 min 05 sec. Below a
  // minute, the minutes are left out.
  test.each([
    [65_500, '1 min 05 sec'],
    [9_200, '09 sec'],
  ])('%i ms to wait', (ms, time) => expect(describeCooldown(ms)).toContain(`try again in ${time}.`))
})

// January 3, 2025 is a Friday, so two weekdays later is Tuesday the 7th. The rows also cover a
// status in capitals, one without a title of its own, and a missing method, which reads like a
// standard payout.
test.each([
  ['in_transit', 'standard', 'Pending payout', 'Est. Jan 7, 2025 • Initiated Jan 3, 2025'],
  ['PAID', 'instant', 'Completed payout', 'Instant • Jan 3, 2025'],
  ['on_hold', null, 'On hold payout', 'Est. Jan 7, 2025 • Initiated Jan 3, 2025'],
] as const)('a payout that is %s, %s', (status, method, title, days) =>
  expect(describePayout({ status, method }, Date.parse('2025-01-03T12:00'))).toMatchObject({ title, days }),
)
