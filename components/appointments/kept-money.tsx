import type { AppointmentRecord } from '@/services/appointments/appointments'
import { type Cents, formatMoney } from '@/utils/money'
import { Note } from './action/note'

export const describePaidDeposit = (amount: Cents | null) =>
  `The client has paid a deposit${amount ? ` of ${formatMoney(amount)}` : ''}.`

type Props = { appointment: Pick<AppointmentRecord, 'received' | 'deposit'> }

/** Says before a cancellation that what the client has paid for the visit stays with her. */
export function KeptMoney({ appointment: { received, deposit } }: Props) {
  if (received === 0 && !deposit?.paid) return null
  // Of an old deposit, we may not know the amount.
  const paid = received > 0 ? `The client has paid ${formatMoney(received)}.` : describePaidDeposit(null)
  return <Note look="warning" icon="dollar-sign" text={`${paid} Cancelling doesn't pay it back.`} />
}
