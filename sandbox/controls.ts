import { randomUUID } from 'node:crypto'
import { setTimeout as sleep } from 'node:timers/promises'
import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { Hono } from 'hono'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Clock } from './clock'
import type { Configuration } from './configuration'
import type { DataService } from './data-service'
import { renewFileAddresses } from './file-addresses'
import { readBody, refuse } from './maker-api'
import { type SeedName, seed, seedNames } from './seeds'
import { nameClient } from './sign-in/routes'
import type { SignInService } from './sign-in/service'
import type { Payouts } from './stripe/payouts'

const tenYears = 10 * 365 * 24 * 60

/** Replaces the next answers from one path, so that tests can try what rarely happens. */
type PlannedAnswer = {
  path: string
  times?: number
  status?: ContentfulStatusCode
  body?: unknown
  delay_ms?: number
  /** Does the work, but drops its answer. With `status` or `body`, that answer comes instead. */
  drop?: boolean
}

/** The controls of the sandbox, for tests and people. They need no sign-in, because only this machine reaches them. */
export function createControls(
  data: DataService,
  signIn: SignInService,
  configuration: Configuration,
  clock: Clock,
  payouts: Payouts,
) {
  let planned: PlannedAnswer[] = []

  const routes = new Hono()
    .post('/reset', async c => {
      const { seed: name = 'empty' } = await c.req.json<{ seed?: SeedName }>()
      if (!seedNames.includes(name)) return refuse(c, 400, `There is no seed "${name}".`)
      planned = []
      clock.reset()
      await seed(name, data, signIn, payouts)
      await renewFileAddresses(data, new URL(c.req.url).origin)
      return c.body(null, 204)
    })
    // Signs in without a password, and first creates the account if the e-mail address is new.
    .post('/session', async c => {
      const { email } = await c.req.json<{ email: string }>()
      const { accounts } = signIn
      const { userId } = (await accounts.find(email)) ?? (await accounts.create(email))
      const clientToken = nameClient(c, randomUUID())
      await accounts.activate(clientToken, await accounts.openSession(clientToken, userId))
      return c.json({ userId, clientToken })
    })
    .post('/clock', async c => {
      const minutes = readBody(await c.req.text())?.advance_minutes
      // After a time that doesn't exist, nobody could sign in any more.
      if (typeof minutes !== 'number' || Math.abs(minutes) > tenYears)
        return refuse(c, 400, 'The clock needs "advance_minutes", for ten years at most.')
      await clock.advance(minutes)
      return c.body(null, 204)
    })
    .post('/next', async c => {
      const answer = readBody(await c.req.text())
      if (typeof answer?.path !== 'string')
        return refuse(c, 400, 'The answer needs the "path" that it is for.')
      planned.push({ ...answer, path: answer.path })
      return c.body(null, 204)
    })
    .patch('/config', async c => {
      await configuration.change(await c.req.json<Record<string, unknown>>())
      return c.body(null, 204)
    })

  const answerAsPlanned = createMiddleware<{ Bindings: HttpBindings }>(async (c, next) => {
    const answer = planned.find(({ path }) => path === c.req.path)
    if (!answer) return next()
    const { times = 1, status, body, delay_ms = 0, drop } = answer
    answer.times = times - 1
    planned = planned.filter(one => one.times !== 0)

    await sleep(delay_ms)
    const instead = (status || body !== undefined) && c.json(body ?? null, status)
    if (instead && !drop) return instead
    await next()
    if (!drop) return
    if (!instead) c.env.outgoing.destroy()
    c.res = instead || RESPONSE_ALREADY_SENT
  })

  return { routes, answerAsPlanned }
}
