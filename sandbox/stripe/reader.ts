/*
 * Plays a Stripe card reader on a phone: a caller gets a connection token and a location id,
 * connects with both, then collects a card for a payment intent. The unused tokens live in memory
 * and are shared by both groups of routes, while the location id is stored with the Stripe
 * account. Collecting charges nothing; it answers with a card number or a problem.
 */
import { createHash, randomUUID } from 'node:crypto'
import { setTimeout as sleep } from 'node:timers/promises'
import { Hono } from 'hono'
import type { DataService } from '../data-service'
import type { CallerEnv } from '../maker-api'
import type { Intents } from './intents'

/** How long a client needs to hold a card to the phone. */
const tapMs = 1_000

/** What the card does, by the cents of the amount. With any others, it pays. */
const cardOf: Record<number, string> = { 1: '4000000000000002', 5: '4000000000000002' }
/**
 * Looked up before `cardOf`: a total of 2003 leaves 3 cents and ends as `notConnected`, while 2005
 * finds nothing here and gets a card.
 */
const problemOf: Record<number, { problem: string; message: string }> = {
  2: { problem: 'cancelled', message: 'The payment was canceled on the reader.' },
  3: { problem: 'notConnected', message: 'The reader is no longer connected.' },
}

/** The professional's phone as a card reader. */
export function createReader({ sql }: DataService, intents: Intents) {
  const unusedTokens = new Set<string>()

  const callerRoutes = new Hono<CallerEnv>()
    .post('/connection-token', c => {
      const secret = `pst_${randomUUID()}`
      unusedTokens.add(secret)
      return c.json({ secret })
    })
    .post('/create-location-id', async c => {
      const userId = c.get('userId')
      const { rows } = await sql.query<{ address: string | null }>(
        `select street_address || ', ' || city || ', ' || state || ' ' || postal_code as address
         from api.stripe_accounts s left join api.business_addresses a
           on a.user_id = s.user_id and '' not in (street_address, city, state, postal_code)
         where s.user_id = $1`,
        [userId],
      )
      const [account] = rows
      // The left join keeps an account without a complete address as a row whose address is null,
      // so no row at all means no account.
      if (!account?.address) {
        const message = account
          ? 'No business address found. Please set up a business address.'
          : 'No Stripe account found. Please connect a Stripe account.'
        return c.json({ status: 'error', message })
      }
      // The same address gives the same id again. A changed one gives a new id, and connecting
      // with the old one then fails for this account.
      const id = `tml_${createHash('sha256').update(account.address).digest('hex').slice(0, 14)}`
      await sql.query('update api.stripe_accounts set location_id = $2 where user_id = $1', [userId, id])
      return c.json({ status: 'success', location: { id } })
    })

  const routes = new Hono()
    .post('/sim/stripe/readers', c => c.json({}))
    .post('/sim/stripe/readers/connect', async c => {
      const { secret, location } = await c.req.json<{ secret: string; location: string }>()
      // `delete` is true only the first time, so a token connects once. It is used up even if the
      // location turns out to be wrong.
      if (!unusedTokens.delete(secret)) return c.json({ message: 'The connection token is not valid.' })
      const { rows } = await sql.query('select from api.stripe_accounts where location_id = $1', [location])
      return c.json(rows.length ? {} : { problem: 'wrongLocation', message: 'Invalid location.' })
    })
    .post('/sim/stripe/readers/collect', async c => {
      const { client_secret } = await c.req.json<{ client_secret: string }>()
      const intent = await intents.find(client_secret)
      await sleep(tapMs)
      // An intent that isn't found counts as 0 cents and so gets the card that pays.
      const cents = (intent?.total_amount ?? 0) % 100
      return c.json(problemOf[cents] ?? { card: cardOf[cents] ?? '4242424242424242' })
    })

  return { callerRoutes, routes }
}
