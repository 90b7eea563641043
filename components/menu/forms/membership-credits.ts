import { type Cents, cents, fromDollars, priceText, toDollars } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'

/** One credit is worth one dollar of a service's price. */
export const baseCredits = (services: { price: number }[]): Cents =>
  cents(services.reduce((sum, { price }) => sum + fromDollars(price), 0))

export const multipliers = [1, 2, 3] as const

export type Multiplier = (typeof multipliers)[number]

/** Whole amounts have no decimals: "120", but "45.50". */
export const formatCredits = (credits: Cents) =>
  credits % 100 ? priceText(credits) : String(toDollars(credits))

/** How many times a plan's credits pay for all of its services. Null for any other number of credits. */
export const resolveMultiplier = (credits: number, base: Cents): Multiplier | null =>
  (base > 0 && multipliers.find(times => fromDollars(credits) === base * times)) || null

/** Drops everything but digits, commas and the first point. */
export function normalizeCreditsInput(text: string): string {
  const [whole = '', ...rest] = text.replace(/[^\d.,]/g, '').split('.')
  return rest.length ? `${whole}.${rest.join('')}` : whole
}

/** Returns whole credits, at least one, or undefined when the text isn't a number of credits. */
export function readCredits(text: string): number | undefined {
  const { value } = readPrice(text)
  return value ? Math.max(Math.floor(toDollars(value)), 1) : undefined
}
