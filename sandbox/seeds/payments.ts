/*
 * Turns appointments into deposits and final payments, adds a few quick payments without a client,
 * and stores them all. `paymentsOf` decides what an appointment has brought in so far, and
 * `payment` builds each row. `seedPayments` then derives a notification and the deposit records
 * from the same rows, so their ids, amounts and states match. Orders are priced in dollars, but
 * everything stored here is in cents.
 */
import { randomUUID } from 'node:crypto'
import { subDays } from 'date-fns'
import type { Appointment } from './appointments'
import { nth, type Studio } from './shared'

export const depositDollars = 20
/**
 * A price of exactly this much already calls for a deposit.
 */
export const depositFromDollars = 100

const tipPercents = [20, 0, 15, 18]

/**
 * A payment made by card or with a link, or a link that is still unpaid. She bears the card fees, so none are added.
 */
function payment(
  type: string,
  name: string,
  amount: number,
  at: Date,
  { tip = 0, paid = true, byLink = false } = {},
) {
  // Made here because the link contains it and the deposit and notification refer to it.
  const id = randomUUID()
  return {
    id,
    type,
    name,
    amount,
    tip_amount: tip,
    total_amount: amount + tip,
    paid,
    payment_link: byLink || !paid ? `https://example.com/pay/${id}` : null,
    created_at: at.toISOString(),
    updated_at: at.toISOString(),
  }
}

/** A deposit at booking, and the rest with the tip at the end of the visit. */
function paymentsOf({ order, step, end, bookedAt }: Appointment, place: number) {
  const payments = []
  // A finished Balayage for 210 dollars gives a deposit of 2000 cents and a final payment of
  // 19000. The tip is taken from the full price, not from the rest: 20 per cent are 4200 cents.
  let dueCents = order.priceDollars * 100
  if (order.priceDollars >= depositFromDollars && (step === 'completed' || step === 'confirmed')) {
    // A finished visit always has its deposit paid. Among confirmed ones, those at every fourth
    // place of the list still owe it.
    const paid = step === 'completed' || place % 4 > 0
    payments.push(payment('deposit', 'Deposit', depositDollars * 100, bookedAt, { paid }))
    dueCents -= depositDollars * 100
  }
  if (step === 'completed') {
    const name = order.package ?? order.services.join(', ')
    // One per cent of a dollar is a cent.
    const tip = order.priceDollars * nth(tipPercents, place)
    payments.push(payment('appointment', name, dueCents, end, { tip, byLink: tip > 0 && place % 3 === 0 }))
  }
  return payments
}

export async function seedPayments({ userId, now, insert }: Studio, appointments: Appointment[]) {
  const quickPay = (amount: number, daysAgo: number, more?: { tip?: number; paid?: boolean }) => ({
    ...payment('quick-pay', 'Quick Payment', amount, subDays(now, daysAgo), more),
    appointment_id: null,
    client_id: null,
  })
  const payments = [
    ...appointments.flatMap((appointment, place) =>
      paymentsOf(appointment, place).map(payment => ({
        ...payment,
        appointment_id: appointment.id,
        client_id: appointment.clientId,
      })),
    ),
    quickPay(2800, 1),
    quickPay(4500, 3, { tip: 500 }),
    quickPay(6400, 2, { paid: false }),
  ]
  await insert(
    'payments',
    payments.map(payment => ({ ...payment, user_id: userId })),
  )
  // Quick payments drop out because they have no client. ISO times in UTC sort correctly as text,
  // and `filter` has made a new array, so sorting leaves `payments` in its order.
  const [latest] = payments
    .filter(({ paid, payment_link, client_id }) => paid && payment_link && client_id)
    .sort((one, other) => other.updated_at.localeCompare(one.updated_at))
  if (latest) {
    await insert('user_notifications', [
      {
        user_id: userId,
        notification_type: 'payment',
        title: 'Payment received',
        message: `${latest.name} was paid with your link.`,
        data: { type: 'payment', event: 'payment_link_succeeded', payment_id: latest.id },
        is_read: true,
        created_at: latest.updated_at,
      },
    ])
  }
  await insert(
    'deposits',
    payments
      .filter(({ type }) => type === 'deposit')
      .map(({ id, appointment_id, amount, paid, created_at }) => ({
        appointment_id,
        payment_id: id,
        amount,
        status: paid ? 'paid' : 'requested',
        created_at,
      })),
  )
}
