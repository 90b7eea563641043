/*
 * Checks the sums behind an appointment: what is due, what was paid and the lines of the summary.
 * Small builders make a valid appointment, and each case overrides only what it is about. The
 * first group runs the same appointment through the checkout's `reckon` and through
 * `computeFinancials`, so the two can't drift apart unnoticed. Results are in cents.
 */
import { describe, expect, test } from 'vitest'
import type { BookedService } from '@/services/appointments/appointments'
import { receivedFor } from '@/services/appointments/deposits'
import { cents } from '@/utils/money'
import { reckon } from '../checkout/amounts'
import { bookedLines, sumOf } from '../checkout/bill'
import { adjustmentLines, computeFinancials } from './financials'

type Appointment = Parameters<typeof computeFinancials>[0]
type Payment = Appointment['payments'][number]
type AddOn = Appointment['addOns'][number]

/**
 * `price` is in dollars here, unlike the add-ons and payments, which are in cents: 40 counts as
 * 4000.
 */
const service = (service_id: number, name: string, price: number): BookedService => ({
  service_id,
  name,
  price,
  duration: 60,
  menu_id: null,
  appointment_color: 1,
  use_section_color: false,
})

/**
 * `service_id` may be null or match no booked service, and the add-on still counts towards the
 * total, as the cases below expect.
 */
const addOn = (service_id: number | null, price_cents: number, quantity = 1): AddOn => ({
  id: '1',
  appointment_id: 1,
  add_on_id: 'a',
  name: 'Gloss',
  description: null,
  duration_minutes: 0,
  service_id,
  price_cents,
  quantity,
})

const payment = (values: Partial<Payment>): Payment => ({
  id: 'p',
  amount: 0,
  total_amount: null,
  tip_amount: null,
  type: 'appointment',
  paid: true,
  created_at: '2024-05-31T10:00:00Z',
  ...values,
})

/**
 * Two services of $40 and $45, so 8500 cents are due unless a case changes something. `price`
 * repeats their sum.
 */
const visit = (values: Partial<Appointment> = {}): Appointment => ({
  service: { type: 'Service', data: [service(1, 'Cut', 40), service(2, 'Color', 45)] },
  addOns: [],
  price: 85,
  paid: false,
  status: 'active',
  deposit: null,
  payments: [],
  ...values,
})

/** A deposit of $20, with a card fee of $1.05 that the client paid on top. */
const depositPayment = payment({ type: 'deposit', amount: 2000, total_amount: 2105 })
const paidDeposit = { paid: true, amount: cents(2000) }

/**
 * The package has its own price of $99.99, and the $40 of the service inside it must not be added.
 */
const makeover: Appointment['service'] = {
  type: 'Package',
  data: { ...service(0, 'Makeover', 99.99), id: '7', services: [service(1, 'Cut', 40)] },
}

describe('what is still due', () => {
  // The deposit lowers the amount by 2000, not by the 2105 that the client paid, and counts once
  // even if both the deposit and its payment are on record. For the package: 9999 + 2 × 1500 + 250
  // − 2000 = 11,249.
  test.each<[string, Partial<Appointment>, number]>([
    ['nothing paid yet', {}, 8500],
    ['two of one add-on', { addOns: [addOn(1, 1500, 2), addOn(null, 500)] }, 12_000],
    [
      'a deposit on which the client paid the card fee',
      { deposit: paidDeposit, payments: [depositPayment] },
      6500,
    ],
    ['an old deposit that has no payment', { deposit: paidDeposit }, 6500],
    ['a deposit of which only the payment is on record', { payments: [depositPayment] }, 6500],
    [
      'a part that was paid besides the deposit',
      { deposit: paidDeposit, payments: [depositPayment, payment({ amount: 1500 })] },
      5000,
    ],
    ["a deposit that hasn't been paid", { deposit: { ...paidDeposit, paid: false } }, 8500],
    [
      'a package with add-ons and a deposit',
      { service: makeover, addOns: [addOn(1, 1500, 2), addOn(9, 250)], deposit: paidDeposit },
      11_249,
    ],
  ])('is the total of the checkout before its card fee: %s', (_, values, due) => {
    const appointment = visit(values)
    const checkout = reckon({
      subtotal: sumOf(bookedLines(appointment)),
      deposit: appointment.deposit,
      received: receivedFor(appointment.payments, appointment.deposit),
      preference: { fee_type: 2 },
      method: 'card',
    })
    // The checkout adds a fee for paying by card and the summary of the appointment doesn't, so it
    // is taken off before comparing.
    expect(checkout.due - checkout.fee).toBe(due)
    expect(computeFinancials(appointment).balanceDue).toBe(due)
  })

  // In the first case `amount` is 0, so the total less the tip counts: 5000 − 1000 = 4000, which
  // leaves 4500 of 8500. Tips and no-show fees are payments too, but don't pay for the services.
  test.each<[string, Partial<Appointment>, number]>([
    [
      'less what was paid without its tip',
      { payments: [payment({ amount: 0, total_amount: 5000, tip_amount: 1000 })] },
      4500,
    ],
    ['no less after a failed payment', { payments: [payment({ amount: 5000, paid: false })] }, 8500],
    [
      'no less after a tip or a fee',
      { payments: [payment({ type: 'tip', amount: 900 }), payment({ type: 'no-show', amount: 4000 })] },
      8500,
    ],
    ['nothing, when she has marked it as paid', { paid: true }, 0],
    ['nothing, when it was cancelled', { status: 'cancelled' }, 0],
  ])('is %s', (_, values, due) => {
    expect(computeFinancials(visit(values)).balanceDue).toBe(due)
  })
})

// Both forms must give the same result. The total of 10,000 already includes the tip; without a
// total, it is 8500 + 1500. Nothing is left over as `extraPaid`, so the tip isn't counted twice.
test.each([
  ['as the server writes it', payment({ amount: 8500, total_amount: 10_000, tip_amount: 1500 })],
  ['without a total', payment({ amount: 8500, tip_amount: 1500 })],
])('a payment with a tip, %s', (_, paid) => {
  expect(computeFinancials(visit({ paid: true, payments: [paid] }))).toMatchObject({
    paidAmount: 10_000,
    tipAmount: 1500,
    extraPaid: 0,
  })
})

test('the summary of a package with an add-on, a deposit and a card fee', () => {
  // Exactly 40 characters, long enough to be cut: the label expected below keeps 27 of them and
  // ends in an ellipsis.
  const long = 'A package with a name of forty letters..'
  const financials = computeFinancials(
    visit({
      service: {
        type: 'Package',
        data: { ...service(0, long, 120), id: '7', services: [service(1, 'Cut', 40)] },
      },
      addOns: [addOn(1, 1500)],
      paid: true,
      deposit: paidDeposit,
      payments: [depositPayment, payment({ amount: 11_500, total_amount: 11_500 })],
    }),
  )
  // The service inside the package is listed with a bullet and an amount of 0, so the lines still
  // add up to the package's price.
  expect(financials.services.map(({ label, amount }) => [label, amount])).toEqual([
    ['A package with a name of fo…', 12_000],
    ['• Cut', 0],
  ])
  expect(financials.addOns).toMatchObject([{ label: 'Gloss', amount: 1500, isChild: true }])
  // The subtotal is 12,000 + 1500. After the deposit of 2000, the second payment of 11,500 covers
  // the rest, so nothing is due. The 105 is the card fee, 2105 − 2000, and is shown without
  // raising the amount due.
  expect(adjustmentLines(financials).map(({ label, amount }) => [label, amount])).toEqual([
    ['Subtotal', 13_500],
    ['Deposit', -2000],
    ['Fees / Adjustments', 105],
    ['Amount Due', 0],
  ])
})
