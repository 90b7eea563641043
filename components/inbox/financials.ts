/*
 * Turns an appointment's services, add-ons, deposit and payments into summary lines and the totals
 * drawn from them. computeFinancials builds the service and add-on lines first, adds up their
 * amounts for the total, and then works out what was received and tipped from the payments that
 * went through. adjustmentLines takes that result and lays out the rows from subtotal to amount
 * due. Amounts are in cents throughout, so a service price given in dollars is converted as its
 * line is built.
 */
import { receivedFor } from '@/services/appointments/deposits'
import type { InboxAppointment } from '@/services/appointments/inbox'
import { type Cents, calculateRawTotal, cents, fromDollars } from '@/utils/money'
import { whyNotPayable } from '@/utils/visit-changes'
import type { FeatherName } from '../ui/buttons/button'

type Priced = Pick<
  InboxAppointment,
  'service' | 'addOns' | 'price' | 'paid' | 'status' | 'deposit' | 'payments'
>

type Payment = Pick<InboxAppointment['payments'][number], 'type' | 'amount' | 'total_amount' | 'tip_amount'>

export type SummaryLine = {
  label: string
  meta?: string
  amount: Cents
  icon?: FeatherName
  tone?: 'muted' | 'positive' | 'warning' | 'danger'
  /** Belongs to the line above it. */
  isChild?: boolean
}

const sum = (amounts: number[]) => cents(amounts.reduce((all, one) => all + one, 0))

const longestName = 28

/**
 * A name of 28 characters stays whole. One of 29 is cut to 27 plus the ellipsis, so the result is
 * again 28 long.
 */
const truncateLabel = (name: string) =>
  name.length > longestName ? `${name.slice(0, longestName - 1)}…` : name

const length = (minutes: number) => `${minutes} mins`

/**
 * This price is in cents already, unlike those of services and packages, so it must not go through
 * fromDollars.
 */
const priceOfAddOn = ({ price_cents, quantity }: Priced['addOns'][number]) => cents(price_cents * quantity)

/**
 * A package gives one line with the full price, followed by its parts at zero, so that summing the
 * lines counts the package once.
 */
function serviceLines({ service }: Priced): SummaryLine[] {
  if (service.type === 'Package') {
    const { name, price, services } = service.data
    return [
      {
        label: truncateLabel(name || 'Package'),
        meta: 'Package',
        amount: fromDollars(price),
        icon: 'shopping-bag',
      },
      ...services.map(
        ({ name: part, duration }): SummaryLine => ({
          label: `• ${truncateLabel(part)}`,
          meta: length(duration),
          amount: cents(0),
          tone: 'muted',
        }),
      ),
    ]
  }
  return service.data.map(({ name, duration, price }) => ({
    label: truncateLabel(name),
    meta: length(duration),
    amount: fromDollars(price),
    icon: 'scissors',
  }))
}

/** The lines for the add-ons. Those that belong to a service come first. */
function addOnLines({ service, addOns }: Priced): SummaryLine[] {
  const bookedIds = service.type === 'Service' ? service.data.map(({ service_id }) => service_id) : []
  // Filtering twice keeps the original order within each group.
  const [ofServices, standalone] = [
    addOns.filter(one => one.service_id),
    addOns.filter(one => !one.service_id),
  ]
  return [...ofServices, ...standalone].map(line => {
    const { name, service_id, quantity } = line
    return {
      label: `${truncateLabel(name)}${quantity > 1 ? ` x${quantity}` : ''}`,
      meta: service_id ? 'Service add-on' : 'Standalone add-on',
      amount: priceOfAddOn(line),
      icon: 'plus-circle',
      isChild: service_id !== null && (service.type === 'Package' || bookedIds.includes(service_id)),
    }
  })
}

/**
 * A payment of type 'tip' is a tip as a whole; any other contributes just its tip_amount. With
 * amount 5000 and tip_amount 1000, a normal payment yields 1000 here and, without a total_amount,
 * 6000 in receivedOf.
 */
const tipOf = ({ type, amount, total_amount, tip_amount }: Payment) =>
  type === 'tip' ? (total_amount ?? amount) : (tip_amount ?? 0)

/** Everything the client paid, including tip and card fee. */
const receivedOf = (payment: Payment) =>
  payment.total_amount ?? payment.amount + (payment.type === 'tip' ? 0 : tipOf(payment))

/** The payments that went through. Old deposits have no payment of their own, so they get one here. */
function paymentsOf({ payments, deposit }: Pick<Priced, 'payments' | 'deposit'>): Payment[] {
  const paid: Payment[] = payments.filter(one => one.paid)
  // A deposit that has its own paid payment is in the list already, and adding it again would
  // count it twice.
  if (!deposit?.paid || paid.some(({ type }) => type === 'deposit')) return paid
  // The nulls make receivedOf fall back to the amount and tipOf to 0.
  return [...paid, { type: 'deposit', amount: deposit.amount ?? 0, total_amount: null, tip_amount: null }]
}

/** What an appointment costs, what was paid for it and what is still due. */
export function computeFinancials(appointment: Priced) {
  const services = serviceLines(appointment)
  const addOns = addOnLines(appointment)
  const payments = paymentsOf(appointment)
  const total = sum([...services, ...addOns].map(({ amount }) => amount))
  // Tips are included here, so tipAmount is a part of paidAmount and not an addition to it.
  const paidAmount = sum(payments.map(receivedOf))
  const tipAmount = sum(payments.map(tipOf))
  const { deposit, paid } = appointment
  // With a total of 10000, 12300 received and 2000 of that in tips, extraPaid is 300. It stays 0
  // until the appointment is marked paid, and never goes negative. The balance is worked out from
  // the appointment's own payments and deposit, not from the list that paymentsOf completes, and
  // is 0 whenever whyNotPayable gives a reason.
  return {
    services,
    addOns,
    total,
    depositAmount: deposit?.amount ?? cents(0),
    isDepositPaid: deposit?.paid ?? false,
    paidAmount,
    tipAmount,
    extraPaid: cents(paid ? Math.max(0, paidAmount - tipAmount - total) : 0),
    balanceDue: whyNotPayable(appointment)
      ? cents(0)
      : calculateRawTotal(total, null, { paid: true, amount: receivedFor(appointment.payments, deposit) }),
  }
}

/** The lines below the services and add-ons in the summary. */
export function adjustmentLines(financials: ReturnType<typeof computeFinancials>): SummaryLine[] {
  const { total, depositAmount, isDepositPaid, tipAmount, extraPaid, balanceDue } = financials
  // Rows whose condition fails become false and are dropped at the end. Subtotal and Amount Due
  // have no condition, so they show even at zero.
  const lines: (SummaryLine | false)[] = [
    { label: 'Subtotal', meta: 'Services + Add-ons', amount: total, tone: 'muted' },
    depositAmount > 0 &&
      (isDepositPaid
        ? { label: 'Deposit', meta: 'Subtracts from total', amount: cents(-depositAmount), tone: 'positive' }
        : { label: 'Deposit', meta: 'Requested', amount: depositAmount, tone: 'warning' }),
    tipAmount > 0 && { label: 'Tip', meta: 'Client tip', amount: tipAmount, tone: 'positive' },
    extraPaid > 0 && {
      label: 'Fees / Adjustments',
      meta: 'Additional charges',
      amount: extraPaid,
      tone: 'muted',
    },
    { label: 'Amount Due', amount: balanceDue, tone: balanceDue > 0 ? 'danger' : 'positive' },
  ]
  return lines.filter(line => line !== false)
}
