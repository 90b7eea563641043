import { type Cents, cents, type DepositInfo } from '@/utils/money'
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

/** The columns of a payment for the functions below. */
export const paymentColumns = 'id, type, paid, amount, total_amount, tip_amount'

type VisitPayment = Pick<Row<'payments'>, 'id' | 'type' | 'paid' | 'amount' | 'total_amount' | 'tip_amount'>

/** A deposit counts as paid even if only its payment is on record. */
export function findPaidDeposit(payments: VisitPayment[]): Deposit | undefined {
  const payment = payments.find(({ type, paid }) => paid && type === 'deposit')
  return (
    payment && {
      id: payment.id,
      status: 'paid',
      paid: true,
      amount: cents(payment.amount),
      payment_id: payment.id,
    }
  )
}

/** Tips and fees come on top of the price, so they don't lower what is still due. */
const onTop = ['tip', 'no-show', 'late-cancellation']

const partOfPrice = ({ amount, total_amount, tip_amount }: VisitPayment) =>
  amount || (total_amount ?? 0) - (tip_amount ?? 0)

/** What the client has paid towards the price of a visit, the deposit included. */
export function receivedFor(payments: VisitPayment[], deposit: DepositInfo | null): Cents {
  const counted = payments.filter(({ type, paid }) => paid && !onTop.includes(type ?? ''))
  // An old deposit has no payment of its own.
  const isOld = deposit?.paid && !findPaidDeposit(payments)
  return cents(counted.reduce((sum, one) => sum + partOfPrice(one), (isOld && deposit.amount) || 0))
}
