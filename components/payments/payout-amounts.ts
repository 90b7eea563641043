import { type Cents, cents } from '@/utils/money'
import { readPrice } from '@/utils/typed-amounts'

export const leastPayout = cents(50)

export const noAmount = 'Please enter a valid amount'

/** Cleans up what she types. Undefined if the field should ignore the change, for instance a third decimal. */
export function cleanAmount(typed: string): string | undefined {
  const text = typed.replace(/[^\d.,]/g, '')
  return /^[\d,]*(\.\d{0,2})?$/.test(text) ? text : undefined
}

/** Reads what she has typed. Undefined if that is no amount, such as "12,50". A lone point still counts as zero. */
export const readPayout = (text: string): Cents | undefined => readPrice(text === '.' ? '0' : text).value

/** The fee for an instant payout: 1.75 % plus 30 cents. */
export const getInstantFee = (amount: Cents): Cents => cents(Math.round(amount * 0.0175 + 30))

export function describeCooldown(leftMs: number): string {
  const minutes = Math.floor(leftMs / 60_000)
  const seconds = String(Math.floor((leftMs % 60_000) / 1000)).padStart(2, '0')
  const time = `${minutes > 0 ? `${minutes} min ` : ''}${seconds} sec`
  return `Instant payouts are limited to once every 30 minutes. You can try again in ${time}.`
}
