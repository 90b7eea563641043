import { useState } from 'react'
import { validateFeeAmount } from '@/utils/fees'
import { toDollars } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'

export type Fee = {
  /** "percentage" (of the price) or "flat". */
  type: string
  /** Percent or dollars. */
  amount: number
}

/**
 * The field for the amount of a fee. What she types stays as typed until she leaves the field. The fee follows along
 * while that is a number; anything else leaves the fee as it was.
 */
export function useFeeAmount(fee: Fee, onFeeChange: (fee: Fee) => void) {
  const [typed, setTyped] = useState<{ text: string; fee: Fee; before: number }>()
  // The fee may have been changed some other way since, for example by pressing "25%".
  const isCurrent = typed?.fee.type === fee.type && typed.fee.amount === fee.amount
  // Without a fee, the field shows its placeholder.
  const text = isCurrent ? typed.text : String(fee.amount || '')
  const isNumber = readPrice(text).problem === undefined
  return {
    text,
    problem: isNumber ? undefined : 'Please enter a number such as 12.5.',
    type(text: string) {
      const before = isCurrent ? typed.before : fee.amount
      const { value, problem } = readPrice(text)
      const amount = problem || value === undefined ? before : validateFeeAmount(toDollars(value), fee.type)
      setTyped({ text, fee: { ...fee, amount }, before })
      onFeeChange({ ...fee, amount })
    },
    /** Tidies the number when she leaves the field, as from "12.50" to "12.5". */
    leave: () => isNumber && setTyped(undefined),
    /** Forgets what she has typed, so that the field shows the fee again. */
    reset: () => setTyped(undefined),
  }
}

/** "50% of the service price", "$12.5" */
export const describeFee = ({ type, amount }: Fee, price: string) =>
  type === 'percentage' ? `${amount}% of ${price}` : `$${amount}`
