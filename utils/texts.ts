import { type Cents, cents } from './money'

const textPrice = cents(10)

/** How many texts her balance still pays for. */
export const textsLeft = (balance: Cents) => Math.max(0, Math.floor(balance / textPrice))
