import { cents, type DepositInfo } from '@/utils/money'
import type { Row } from '../backend/supabase'

/** The columns for `toDeposit`. Select them as `deposit:deposits(${depositColumns})`. */
export const depositColumns = 'id, status, amount, payment:payments(id, paid, amount)'

type DepositRow = Pick<Row<'deposits'>, 'id' | 'status' | 'amount'> & {
  payment: Pick<Row<'payments'>, 'id' | 'paid' | 'amount'> | null
}

/** A deposit that the client was asked for. */
export type Deposit = DepositInfo & {
  id: string
  /** In lower case: "requested", "pending", "failed", "paid" or "completed". */
  status: string
  payment_id: string | null
}

/** Only this function decides whether a deposit is paid: its payment says so, or its own status if it is an old one. */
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
