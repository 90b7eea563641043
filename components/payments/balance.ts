import { addBusinessDays } from 'date-fns/addBusinessDays'
import { addDays } from 'date-fns/addDays'
import { format } from 'date-fns/format'
import { fromUnixTime } from 'date-fns/fromUnixTime'
import { isSameDay } from 'date-fns/isSameDay'
import { subHours } from 'date-fns/subHours'
import type { StripeBalance } from '@/services/money/payouts'
import { type Cents, cents } from '@/utils/money'

/** What the balance card shows. */
export type BalanceFigures = {
  available: Cents
  pending: Cents
  inTransit: Cents
  /** When Stripe releases the newest payout in transit. */
  arrivalDate: Date | null
}

/** Works out what the balance card shows. A standard payout counts as in transit for two days. */
export function getFigures(
  { available, pending, pendingPayouts }: StripeBalance,
  now = new Date(),
): BalanceFigures {
  const since = subHours(now, 48).getTime() / 1000
  const moving = pendingPayouts
    .filter(({ method, status }) => method === 'standard' && (status === 'pending' || status === 'paid'))
    .map(({ amount, created, arrivalDate }) => ({ amount, created: created ?? 0, arrivalDate }))
    .filter(({ created }) => created >= since)
    .sort((one, other) => other.created - one.created)
  const [newest] = moving
  return {
    available,
    pending,
    inTransit: cents(moving.reduce((sum, { amount }) => sum + amount, 0)),
    arrivalDate: newest ? fromUnixTime(newest.arrivalDate ?? newest.created) : null,
  }
}

/** Says when a payout reaches her bank, two weekdays after Stripe releases it: "Today", "Tomorrow" or "Jun 3". */
export function describeArrival(arrivalDate: Date, now = new Date()): string {
  const day = addBusinessDays(arrivalDate, 2)
  if (isSameDay(day, now)) return 'Today'
  return isSameDay(day, addDays(now, 1)) ? 'Tomorrow' : format(day, 'MMM d')
}

/** The largest part of her balance. How much of it she can transfer right now is up to Stripe. */
export const getPayoutEligibleBalance = ({ available, inTransit, pending }: StripeBalance): Cents =>
  cents(Math.max(available, inTransit, pending, 0))

const cooldownMs = 30 * 60_000

/** When she can make another instant payout. Null if she can right now. */
export function getInstantCooldownEnd({ pendingPayouts }: StripeBalance, now = new Date()): Date | null {
  const times = pendingPayouts
    // With a slow clock, it may seem to be made in the future. The server refuses a second one itself.
    .filter(({ method, created }) => method === 'instant' && (created ?? 0) * 1000 <= now.getTime())
    .map(({ created, arrivalDate }) => Math.max(created ?? 0, arrivalDate ?? 0) * 1000)
  const end = Math.max(0, ...times) + cooldownMs
  return end > now.getTime() ? new Date(end) : null
}
