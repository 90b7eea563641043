import { useState } from 'react'
import { validateFeeAmount } from '@/utils/fees'
import { toDollars } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'

export type Fee = {
  /** "percentage" of the price, or "flat". */
  type: string
  /** Percent or dollars. */
  amount: number
}

/**
 * The field for the amount of a fee. What she types stays as it is until she leaves the field, and the fee follows as far
 * as it is a number. Anything else leaves the fee as it was.
 */
export function useFeeAmount(fee: Fee, onFeeChange: (fee: Fee) => void) {
  const [typed, setTyped] = useState<{ text: string; fee: Fee; before: number }>()
  // The fee may have changed by other means since, as by a press on "25%".
  const isCurrent = typed?.fee.type === fee.type && typed.fee.amount === fee.amount
  // No fee leaves the field to its placeholder.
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
    /** A number is then written in its shortest form. */
    leave: () => isNumber && setTyped(undefined),
    /** Forgets what isn't a number. */
    reset: () => setTyped(undefined),
  }
}

/** "50% of the service price", "$12.5" */
export const describeFee = ({ type, amount }: Fee, price: string) =>
  type === 'percentage' ? `${amount}% of ${price}` : `$${amount}`
