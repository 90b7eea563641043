import { expect, test } from 'vitest'
import {
  calculateFinalAmount,
  calculateProcessingFee,
  calculateTotal,
  type DepositInfo,
  getProcessingFee,
  type PaymentDiscount,
  preparePaymentData,
  roundUp,
} from './money'

const thousandths = 1000n
const up = (numerator: bigint, denominator: bigint) => (numerator + denominator - 1n) / denominator

test.each([
  ['online', 35n],
  ['inPerson', 29n],
  ['tapToPay', 29n],
] as const)(
  '%s: right to the cent from fifty cents to a thousand dollars, whoever pays the fee',
  (serviceType, perMille) => {
    const wrong: number[] = []
    for (let cents = 50; cents <= 100_000; cents++) {
      const price = cents / 100
      const fee = up(BigInt(cents) * perMille, thousandths) + 35n
      const less15Percent = BigInt(cents) + fee - up(BigInt(cents) * 15n, 100n)
      const discount: PaymentDiscount = { type: 'percentage', value: 15 }
      const right =
        calculateProcessingFee(price, { fee_type: 2 }, serviceType) === Number(fee) / 100 &&
        calculateTotal(price, {}, serviceType) === Number(BigInt(cents) + fee) / 100 &&
        calculateFinalAmount(price, discount, null, {}, serviceType) === Number(less15Percent) / 100 &&
        calculateProcessingFee(price, { fee_type: 1 }, serviceType) === 0 &&
        calculateTotal(price, { fee_type: 1 }, serviceType) === price
      if (!right) wrong.push(price)
    }
    expect(wrong).toEqual([])
  },
)

const paid = (amount: number | null): DepositInfo => ({ paid: true, amount })
const percent = (value: number): PaymentDiscount => ({ type: 'percentage', value })
const fixed = (value: number): PaymentDiscount => ({ type: 'fixed', value })

test.each<[string, number, PaymentDiscount | null, DepositInfo | null, number, number]>([
  ['a discount and a paid deposit', 40, percent(15), paid(2000), 1.75, 15.75],
  ['a deposit that is not paid yet', 40, percent(15), { paid: false, amount: 2000 }, 1.75, 35.75],
  ['a deposit without an amount', 40, null, paid(null), 1.75, 41.75],
  ['a discount that leaves fractions of a cent', 33.33, percent(12.5), null, 1.52, 30.68],
  ['a third off, in whole cents', 60, percent(33), null, 2.45, 42.65],
  ['a discount above the price', 30, fixed(40), null, 1.4, 0],
  ['a deposit above the price', 10, null, paid(2000), 0.7, 0],
  ['nothing to pay but the fee', 0, null, null, 0.35, 0.35],
])('%s', (_, subtotal, discount, deposit, feeAmount, totalAmount) => {
  expect(preparePaymentData(subtotal, discount, deposit, { fee_type: 2 })).toEqual({
    totalAmount,
    feeAmount,
    feeType: 2,
  })
})

test.each([
  [1.225, 1.23],
  [2.1, 2.1],
  [100 * 0.035 + 0.35, 3.85],
  [8 + 0.63, 8.63],
])('%d rounds up to %d', (amount, expected) => expect(roundUp(amount)).toBe(expected))

test('a kind of payment that has no fee is named', () => {
  expect(() => getProcessingFee('Online' as 'online', 'on_client')).toThrow(/"Online".*"on_client"/)
})
