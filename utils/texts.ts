/*
 * Turns a balance into whole texts: 25 cents pay for 2, a negative balance for 0.
 */
import { type Cents, cents } from './money'

const textPrice = cents(10)

export const textsLeft = (balance: Cents) => Math.max(0, Math.floor(balance / textPrice))
