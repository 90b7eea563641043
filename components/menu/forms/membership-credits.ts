import { type Cents, cents, fromDollars, priceText, toDollars } from '@/utils/money'

/** A dollar of a service's price is a credit. */
export const baseCredits = (services: { price: number }[]): Cents =>
  cents(services.reduce((sum, { price }) => sum + fromDollars(price), 0))

export const multipliers = [1, 2, 3] as const

export type Multiplier = (typeof multipliers)[number]

/** "120", but "45.50". */
export const formatCredits = (credits: Cents) =>
  credits % 100 ? priceText(credits) : String(toDollars(credits))

/** By how much the credits of a plan exceed what each of its services costs once; null when she chose the number herself. */
export const resolveMultiplier = (credits: number, base: Cents): Multiplier | null =>
  (base > 0 && multipliers.find(times => fromDollars(credits) === base * times)) || null

/** Takes digits and one point. */
export function normalizeCreditsInput(text: string): string {
  const [whole = '', ...rest] = text.replace(/[^\d.]/g, '').split('.')
  return rest.length ? `${whole}.${rest.join('')}` : whole
}

/** Whole credits, at least one; undefined when that is no number of credits. */
export function readCredits(text: string): number | undefined {
  const credits = Number(text)
  return credits > 0 ? Math.max(Math.floor(credits), 1) : undefined
}
