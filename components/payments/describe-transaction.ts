import type { TransactionRecord } from '@/services/money/transactions'
import { cents } from '@/utils/money'
import { firstAndLast, getInitials, walkIn } from '@/utils/names'

/** The first letters of the first and last name. Empty for a client without a name. */
export const getClientInitials = (name: string | null): string =>
  name && name !== walkIn ? getInitials(firstAndLast(name), 2) : ''

const labels: Record<string, string> = {
  tip: 'Tip',
  deposit: 'Deposit',
  'no-show': 'No-show fee',
  'late-cancellation': 'Late cancellation fee',
  'quick-pay': 'Quick Pay',
}

/** The first line of a payment's row. */
export function getTransactionLabel({ name, type, service_name }: TransactionRecord): string {
  if (name) return name
  const fallback = type === 'appointment' || type === 'service' ? 'Appointment' : 'Payment'
  return labels[type ?? ''] ?? service_name ?? fallback
}

const types: Record<string, string> = {
  appointment: 'Appointment',
  service: 'Service',
  tip: 'Tip',
  deposit: 'Deposit',
  'quick-pay': 'Quick Pay',
  'no-show': 'No-show Fee',
  'late-cancellation': 'Late Cancellation Fee',
}

/** The type of a payment, as its details name it. */
export function getTypeLabel({ type, appointment_id }: TransactionRecord): string {
  if (type) return types[type] ?? type.replaceAll('-', ' ')
  return appointment_id ? 'Appointment' : 'Quick Pay'
}

/** Splits a payment into what was for the service and what was the tip. */
export function splitTotal({ type, total_amount, amount, tip_amount }: TransactionRecord) {
  const total = total_amount || amount
  if (type === 'deposit') return { total, service: total, tip: cents(0) }
  const tip = type === 'tip' ? total || tip_amount : tip_amount
  return { total, service: amount || total, tip: cents(Math.max(0, tip)) }
}
