import type { DataService } from '../data-service'
import type { Cards } from './cards'
import type { Intents } from './intents'

/** Below this, she is running low on texts. */
const lowCents = 100

export type Refill = ReturnType<typeof createRefill>

/**
 * Buys texts with her own card when they run low, if she wants that. A refused card is tried again with the next text.
 */
export function createRefill({ sql }: DataService, cards: Cards, intents: Intents) {
  let last: Promise<void> = Promise.resolve()

  async function refill(userId: string, below: number) {
    const { rows } = await sql.query<{ dollars: number }>(
      // She can store any amount, so its limits are checked here.
      `select auto_reload_amount as dollars from api.user_balances
       where user_id = $1 and balance < $2 and auto_reload_enabled and auto_reload_amount between 10 and 1000`,
      [userId, below],
    )
    if (!rows[0]) return
    const { attempted, error } = await cards.charge(userId, null)
    if (!attempted || error) return
    const amount = rows[0].dollars * 100
    await intents.takePaid({ user_id: userId, type: 'top-up', name: 'Texts', amount, total_amount: amount })
  }

  /** Refills run one after the other, so that the second finds what the first has paid in. */
  return (userId: string, below = lowCents) => {
    const done = last.then(() => refill(userId, below))
    last = done.catch(() => {})
    return done
  }
}
