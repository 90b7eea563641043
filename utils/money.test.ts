/*
 * Checks fees, discounts, deposits and the written form of amounts. One sweep compares the
 * floating-point results with exact integer arithmetic over a whole range of prices, and tables
 * cover single cases. Amounts are in whole cents unless a row starts from dollars.
 */
import { expect, test } from 'vitest'
import {
  calculateFinalAmount,
  calculateProcessingFee,
  calculateTotal,
  cents,
  type DepositInfo,
  formatMoney,
  fromDollars,
  getProcessingFee,
  type PaymentDiscount,
  roundUp,
} from './money'

const thousandths = 1000n
/**
 * Division of bigints drops the remainder, so adding one less than the denominator rounds up: 50 *
 * 35 = 1750 gives (1750 + 999) / 1000 = 2. This holds for the positive values used here.
 */
const up = (numerator: bigint, denominator: bigint) => (numerator + denominator - 1n) / denominator

test.each([
  ['online', 35n],
  ['inPerson', 29n],
  ['tapToPay', 29n],
] as const)(
  '%s: right to the cent from fifty cents to a thousand dollars, whoever pays the fee',
  (serviceType, perMille) => {
    // Wrong prices are collected and compared once, so a failure lists them all and the loop
    // needn't make an assertion for each of its 99,951 prices.
    const wrong: number[] = []
    for (let price = cents(50); price <= 100_000; price = cents(price + 1)) {
      const fee = up(BigInt(price) * perMille, thousandths) + 35n
      // The fee comes from the full price, not the discounted one: 4000 - 600 + 175 = 3575.
      const less15Percent = BigInt(price) + fee - up(BigInt(price) * 15n, 100n)
      const discount: PaymentDiscount = { type: 'percentage', value: 15 }
      const right =
        calculateProcessingFee(price, { fee_type: 2 }, serviceType) === Number(fee) &&
        calculateTotal(price, {}, serviceType) === Number(BigInt(price) + fee) &&
        calculateFinalAmount(price, discount, null, {}, serviceType) === Number(less15Percent) &&
        calculateProcessingFee(price, { fee_type: 1 }, serviceType) === 0 &&
        calculateTotal(price, { fee_type: 1 }, serviceType) === price
      if (!right) wrong.push(price)
    }
    expect(wrong).toEqual([])
  },
)

const paid = (amount: number): DepositInfo => ({ paid: true, amount: cents(amount) })
const percent = (value: number): PaymentDiscount => ({ type: 'percentage', value })
const fixed = (value: number): PaymentDiscount => ({ type: 'fixed', value: cents(value) })

// The last two columns are the fee on the full subtotal and what is left to pay. They can
// disagree: with 1000 fully covered by a deposit the fee is still 70, but the total is 0. With
// 12.5% off 3333, the discount of 416.625 rounds up to 417, and 3333 - 417 + 152 = 3068.
test.each<[string, number, PaymentDiscount | null, DepositInfo | null, number, number]>([
  ['a discount and a paid deposit', 4000, percent(15), paid(2000), 175, 1575],
  ['a deposit that is not paid yet', 4000, percent(15), { ...paid(2000), paid: false }, 175, 3575],
  ['a deposit without an amount', 4000, null, { paid: true, amount: null }, 175, 4175],
  ['a discount that leaves fractions of a cent', 3333, percent(12.5), null, 152, 3068],
  ['a third off, in whole cents', 6000, percent(33), null, 245, 4265],
  ['a discount above the price', 3000, fixed(4000), null, 140, 0],
  ['a deposit above the price', 1000, null, paid(2000), 70, 0],
  ['nothing left of the price, so no fee either', 1000, null, paid(1000), 70, 0],
  ['a cent left, and the fee', 1000, null, paid(999), 70, 71],
  ['nothing to pay', 0, null, null, 35, 0],
])('%s', (_, subtotal, discount, deposit, feeAmount, totalAmount) => {
  const preference = { fee_type: 2 }
  expect(calculateProcessingFee(cents(subtotal), preference)).toBe(feeAmount)
  expect(calculateFinalAmount(cents(subtotal), discount, deposit, preference)).toBe(totalAmount)
})

test.each([
  [122.5, 123],
  [210, 210],
  [8.63 * 100, 863],
])('%d cents round up to %d', (amount, expected) => expect(roundUp(amount)).toBe(expected))

test.each([
  [8.63, 863, '$8.63', '$8.63'],
  [12.345, 1235, '$12.35', '$12.35'],
  [1.005, 101, '$1.01', '$1.01'],
  [1234.5, 123450, '$1234.50', '$1234.5'],
  [-45, -4500, '-$45.00', '-$45'],
])('%d dollars are %d cents, written %s or %s', (dollars, amount, text, shortText) => {
  expect(fromDollars(dollars)).toBe(amount)
  expect(formatMoney(cents(amount))).toBe(text)
  expect(formatMoney(cents(amount), { short: true })).toBe(shortText)
})

// The cast lets a misspelt name past the type check, as a value from outside could be.
test('an unknown kind of payment is named in the error', () => {
  expect(() => getProcessingFee('Online' as 'online', 'on_client')).toThrow(/"Online".*"on_client"/)
})
