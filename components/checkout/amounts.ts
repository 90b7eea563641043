import {
  type Cents,
  calculateDiscountAmount,
  calculateFinalAmount,
  calculateProcessingFee,
  cents,
  type DepositInfo,
  type FeePreference,
  formatMoney,
  getDepositAmount,
  type PaymentDiscount,
  tapToPayFee,
} from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'
import type { PaymentMethod } from './payment-methods'

/** The smallest amount that a card can be charged. */
export const leastCharge = cents(50)

type Basis = {
  subtotal: Cents
  preference: FeePreference
  method: PaymentMethod
  discount?: PaymentDiscount
  deposit?: DepositInfo | null
  /** What the client has paid towards the price, the deposit included. */
  received?: Cents
  /** True once the visit is settled, perhaps in cash. Then nothing is due, whatever is booked on top. */
  paid?: boolean
}

export type Amounts = ReturnType<typeof reckon>

/** Works out everything in a payment summary. The card fee is that of the full subtotal, before any discount. */
export function reckon({
  subtotal,
  preference,
  method,
  discount: given,
  deposit = null,
  received = getDepositAmount(deposit),
  paid = false,
}: Basis) {
  const discount =
    given?.type === 'fixed' ? { ...given, value: cents(Math.min(given.value, subtotal)) } : (given ?? null)
  const due = paid
    ? cents(0)
    : calculateFinalAmount(subtotal, discount, { paid: true, amount: received }, preference)
  const fee = due > 0 ? calculateProcessingFee(subtotal, preference) : cents(0)
  const phoneFee = due > 0 && method === 'tap_to_pay' ? tapToPayFee : cents(0)
  return {
    subtotal,
    fee,
    phoneFee,
    deposit: getDepositAmount(deposit),
    /** What the client has paid besides the deposit. */
    paidBefore: cents(received - getDepositAmount(deposit)),
    discount: calculateDiscountAmount(subtotal, discount),
    /** What the card is charged, or the link asks for. */
    due,
    total: cents(due + phoneFee),
    // Without the card fee: it must not be all that is left to pay.
    limits: limitDiscount(subtotal, cents(subtotal + phoneFee - received - leastCharge)),
  }
}

type DiscountLimits = { fixed: Cents; percent: number }

/** The highest discount that still leaves enough to charge. It is never more than the subtotal. */
function limitDiscount(subtotal: Cents, room: Cents): DiscountLimits {
  const fixed = cents(Math.max(0, Math.min(subtotal, room)))
  const percent = subtotal > 0 ? Math.floor((fixed / subtotal) * 1000 + 0.000001) / 10 : 0
  return { fixed, percent: Math.min(100, percent) }
}

/** "22.9%" or "100%" */
export const percentText = (percent: number) => `${Number(percent.toFixed(1))}%`

/** Says why a discount is too high. Returns undefined if it isn't. */
export function refuseDiscount({ type, value }: PaymentDiscount, { fixed, percent }: DiscountLimits) {
  const isPercentage = type === 'percentage'
  if (isPercentage ? value - percent <= 0.001 : value <= fixed) return undefined
  const limit = isPercentage ? percentText(percent) : formatMoney(fixed)
  return `This discount would leave less than $0.50 of the price. Max allowed is ${limit}.`
}

/** Drops what can't be in an amount. It doesn't repair the rest, which might turn a typing error into a wrong price. */
export const amountCharacters = (text: string) => text.replace(/[^\d.,]/g, '')

/** Reads a typed amount above zero. Returns undefined for anything else. */
export function readAmount(text: string): Cents | undefined {
  const { value, problem } = readPrice(text)
  return problem || !value ? undefined : value
}
