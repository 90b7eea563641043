/*
 * Turns two forms of the app into emails to one fixed address, each stored with the id of the
 * caller. Both routes read `userId` and `body` from the context, so whatever is mounted before
 * them has to set these.
 */
import { Hono } from 'hono'
import type { CallerEnv } from './maker-api'
import type { Outbox } from './outbox'

const to = 'support@example.com'

/** Puts her messages to the maker's support into the outbox. */
export function supportRoutes(outbox: Outbox) {
  return new Hono<CallerEnv>()
    .post('/help-request', async c => {
      const { email, bugs } = c.get('body')
      await outbox.add({
        kind: 'email',
        to,
        subject: `Help request of ${email}`,
        body: String(bugs),
        user_id: c.get('userId'),
      })
      // Reached only once the outbox has taken the message: if `add` rejects, the app isn't told
      // of a success.
      return c.json({ status: 'success' })
    })
    .post('/ambassador', async c => {
      const { name, age, instagramUsername, tiktokUsername } = c.get('body')
      await outbox.add({
        kind: 'email',
        to,
        subject: `Affiliate application of ${name}`,
        body: `Age ${age}\nInstagram ${instagramUsername}\nTikTok ${tiktokUsername}`,
        user_id: c.get('userId'),
      })
      return c.json({ status: 'success' })
    })
}
