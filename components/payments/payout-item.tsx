import Feather from '@expo/vector-icons/Feather'
import { Colors } from '@/constants/colors'
import type { StripePayout } from '@/services/money/payouts'
import { formatMoney } from '@/utils/money'
import { describePayout } from './describe-payout'
import { MoneyRow } from './money-row'

/** A transfer to her bank, in a list. `date` is when she started it. */
export function PayoutItem({ payout, date }: { payout: StripePayout; date: number }) {
  const { title, days, color } = describePayout(payout, date)
  return (
    <MoneyRow
      avatar={<Feather name="arrow-up-right" size={20} color={Colors.primaryDark} />}
      title={title}
      when={days}
      amount={`+ ${formatMoney(payout.amount)}`}
      amountColor={color}
    />
  )
}
