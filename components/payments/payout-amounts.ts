import { type Cents, cents, fromDollars } from '@/utils/money'

export const leastPayout = cents(50)

/** What the field shows after a change; undefined for one that it doesn't take, such as a third decimal. */
export function cleanAmount(typed: string): string | undefined {
  const text = typed.replace(/[^\d.]/g, '')
  return /^\d*(\.\d{0,2})?$/.test(text) ? text : undefined
}

/** A lone point is nothing yet. */
export const readPayout = (text: string): Cents => fromDollars(Number(text) || 0)

/** 1.75 % and 30 cents. */
export const getInstantFee = (amount: Cents): Cents => cents(Math.round(amount * 0.0175 + 30))

export function describeCooldown(leftMs: number): string {
  const minutes = Math.floor(leftMs / 60_000)
  const seconds = String(Math.floor((leftMs % 60_000) / 1000)).padStart(2, '0')
  const time = `${minutes > 0 ? `${minutes} min ` : ''}${seconds} sec`
  return `Instant payouts are limited to once every 30 minutes. You can try again in ${time}.`
}
