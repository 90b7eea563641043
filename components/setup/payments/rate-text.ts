import { cents, formatMoney, type ProcessingFeeRate } from '@/utils/money'

/** "2.9% + 35¢" */
export const rateText = ({ percent, flatFeeCents }: ProcessingFeeRate) =>
  `${percent}% + ${flatFeeCents < 100 ? `${flatFeeCents}¢` : formatMoney(cents(flatFeeCents))}`
