import { type Cents, cents, fromDollars, toDollars } from './money'

type Priced = { price: number }

/** What the booked services or the package cost on her menu, without add-ons. */
export const calculateServicePrice = (booked: Priced | Priced[]): Cents =>
  cents([booked].flat().reduce((sum, { price }) => sum + fromDollars(price), 0))

/**
 * The fee that her policy charges: an amount in dollars, or with "percentage" a share of the price. Half a cent
 * rounds up.
 */
export function calculateFeeAmount(amount: number | null, feeType: string, price: Cents): Cents {
  if (!amount) return cents(0)
  if (feeType !== 'percentage') return fromDollars(amount)
  return fromDollars((toDollars(price) * Math.min(amount, 100)) / 100)
}

/** Keeps a fee that she sets within its limits: never negative, and never above 100 per cent. */
export const validateFeeAmount = (amount: number, feeType: string): number =>
  Math.max(0, feeType === 'percentage' ? Math.min(amount, 100) : amount)
