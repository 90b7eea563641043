import { subDays } from 'date-fns'
import type { Payouts } from '../stripe/payouts'

const weeks = [7, 6, 5, 4, 3, 2, 1]

/**
 * Every week she sent her whole balance to her bank. Since yesterday, part of what is there now has been on its way,
 * too.
 */
export async function seedPayouts({ add, readBalance }: Payouts, userId: string, now: Date) {
  for (const week of weeks) {
    const at = subDays(now, 7 * week + 2)
    const { available } = await readBalance(userId, at)
    if (available > 0) await add(userId, { method: 'standard', amount: available, status: 'paid', at })
  }
  const { available, pending } = await readBalance(userId, now)
  const amount = Math.floor((available - pending) / 2)
  await add(userId, { method: 'standard', amount, status: 'pending', at: subDays(now, 1) })
}
