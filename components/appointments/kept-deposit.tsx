import { type Cents, type DepositInfo, formatMoney } from '@/utils/money'
import { Note } from './action/note'

export const describePaidDeposit = (amount: Cents | null) =>
  `The client has paid a deposit${amount ? ` of ${formatMoney(amount)}` : ''}.`

/** Says before a cancellation that a paid deposit stays with her. */
export const KeptDeposit = ({ deposit }: { deposit: DepositInfo | null }) =>
  deposit?.paid ? (
    <Note
      look="warning"
      icon="dollar-sign"
      text={`${describePaidDeposit(deposit.amount)} Cancelling doesn't pay it back.`}
    />
  ) : null
