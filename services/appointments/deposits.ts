import { cents, type DepositInfo } from '@/utils/money'
import type { Row } from '../backend/supabase'

/** What a read asks for: `deposit:deposits(${depositColumns})`. */
export const depositColumns = 'id, status, amount, payment:payments(id, paid, amount)'

type DepositRow = Pick<Row<'deposits'>, 'id' | 'status' | 'amount'> & {
  payment: Pick<Row<'payments'>, 'id' | 'paid' | 'amount'> | null
}

/** A deposit that the client was asked for. */
export type Deposit = DepositInfo & {
  id: string
  /** In lower case: "requested", "pending", "failed", or "paid" and "completed". */
  status: string
  payment_id: string | null
}

/** The one place that says whether a deposit is paid: its payment knows first, and old ones have a status alone. */
export function toDeposit({ id, status, amount, payment }: DepositRow): Deposit {
  const asked = payment?.amount ?? amount
  const state = status.toLowerCase()
  return {
    id,
    status: state,
    paid: payment?.paid || ['paid', 'completed'].includes(state),
    amount: asked === null ? null : cents(asked),
    payment_id: payment?.id ?? null,
  }
}
