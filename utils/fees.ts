import { type Cents, cents, fromDollars, toDollars } from './money'

type Priced = { price: number }

/** What the booked services, or the package, cost by her menu. Add-ons never count. */
export const calculateServicePrice = (booked: Priced | Priced[]): Cents =>
  cents([booked].flat().reduce((sum, { price }) => sum + fromDollars(price), 0))

/** What her policy makes of a price: an amount in dollars, or with "percentage" a part of it. Half a cent goes up. */
export function calculateFeeAmount(amount: number | null, feeType: string, price: Cents): Cents {
  if (!amount) return cents(0)
  if (feeType !== 'percentage') return fromDollars(amount)
  return fromDollars((toDollars(price) * Math.min(amount, 100)) / 100)
}

/** A fee as it may be set: never negative, and at most all of the price. */
export const validateFeeAmount = (amount: number, feeType: string): number =>
  Math.max(0, feeType === 'percentage' ? Math.min(amount, 100) : amount)
