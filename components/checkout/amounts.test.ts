/*
 * Checks the payment summary, the refusal of discounts that are too high and the reading of typed
 * amounts against fixed figures. Amounts are in cents, and percentages are plain percent.
 */
import { expect, test } from 'vitest'
import { cents } from '@/utils/money'
import { readAmount, reckon, refuseDiscount } from './amounts'

/**
 * With this preference the fee is added to what the client pays; with the next one it is 0 in the
 * summary.
 */
const byClient = { fee_type: 2 }
const byHer = { fee_type: 1 }
const paid = (amount: number) => ({ paid: true, amount: cents(amount) })

// Each row names only the figures it is about, as `toMatchObject` ignores the rest. With the
// deposit, for example, 2500 + 123 - 1000 leaves 1623.
test.each([
  ['the client pays the fee', 2200, byClient, {}, { fee: 112, total: 2312 }],
  ['half a cent of the fee is rounded up', 2500, byClient, {}, { fee: 123, total: 2623 }],
  ['she pays the fee', 2500, byHer, {}, { fee: 0, total: 2500 }],
  ['less the deposit', 2500, byClient, { deposit: paid(1000) }, { deposit: 1000, total: 1623 }],
  ['paid, and then something was added', 2500, byClient, { received: cents(1000), paid: true }, { total: 0 }],
  [
    "a deposit that hasn't been paid",
    2500,
    byClient,
    { deposit: { paid: false, amount: cents(1000) } },
    { total: 2623 },
  ],
  [
    'ten percent off',
    2500,
    byClient,
    { discount: { type: 'percentage', value: 10 } },
    { discount: 250, total: 2373 },
  ],
  ['five dollars off', 2500, byClient, { discount: { type: 'fixed', value: cents(500) } }, { total: 2123 }],
  [
    'more off than it costs',
    1000,
    byClient,
    { discount: { type: 'fixed', value: cents(5000) } },
    { discount: 1000, fee: 0, total: 0 },
  ],
  ['wholly paid by its deposit', 2500, byClient, { deposit: paid(2500) }, { fee: 0, total: 0 }],
] as const)('%s', (_, subtotal, preference, more, amounts) => {
  expect(reckon({ subtotal: cents(subtotal), preference, method: 'card', ...more })).toMatchObject(amounts)
})

// By card, 2500 - 2000 - 50 leaves room for 450, which is 18% of 2500. The tap-to-pay fee adds 10
// to that room, and 460 is 18.4%.
test.each([
  ['card', { fixed: 450, percent: 18 }],
  ['tap_to_pay', { fixed: 460, percent: 18.4 }],
] as const)('a discount leaves 50 cents to charge with %s, whoever pays the fee', (method, limits) => {
  for (const preference of [byClient, byHer]) {
    const amounts = reckon({ subtotal: cents(2500), preference, deposit: paid(2000), method })
    expect(amounts.limits).toEqual(limits)
  }
})

test.each([
  [{ type: 'percentage', value: 22.9 }, undefined],
  [{ type: 'percentage', value: 23 }, '22.9%.'],
  [{ type: 'fixed', value: cents(573) }, undefined],
  [{ type: 'fixed', value: cents(574) }, '$5.73.'],
] as const)('discount %j', (discount, end) => {
  // Compares only the last word of the message, which is the limit with its full stop. An accepted
  // discount gives undefined all the way through.
  const refusal = refuseDiscount(discount, { fixed: cents(573), percent: 22.9 })
  expect(refusal?.split(' ').at(-1)).toBe(end)
})

test.each([
  ['12.5', 1250],
  ['1,200', 120_000],
  ['12,50', undefined],
  ['1.2.3', undefined],
  ['0', undefined],
  ['', undefined],
])('"%s" as an amount', (text, amount) => {
  expect(readAmount(text)).toBe(amount)
})
