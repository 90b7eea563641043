import { Hono } from 'hono'

const keptEntries = 1_000

/** What the app reports about itself: breadcrumbs, errors and events, newest first. Kept until the sandbox stops. */
export function reportRoutes() {
  let entries: unknown[] = []
  return new Hono()
    .post('/sim/firebase/log', async c => {
      entries = [...(await c.req.json<unknown[]>()).reverse(), ...entries].slice(0, keptEntries)
      return c.body(null, 204)
    })
    .get('/sandbox/log', c => c.json(entries))
}
