/*
 * Keeps a professional's Stripe balance and her payouts. The balance is not stored: `readBalance`
 * works it out from paid payments and recorded payouts each time, so adding a payout row is what
 * moves money. A payout request is looked up by its id, checked, judged against the balance and
 * then recorded, refusals for lack of funds or for haste included. A job on the sandbox clock
 * marks pending payouts as paid when they arrive and tells her. A one-time link opens a page with
 * the same figures.
 */
import { randomUUID } from 'node:crypto'
import { addBusinessDays, format, subDays } from 'date-fns'
import { Hono } from 'hono'
import { html } from 'hono/html'
import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import { type CallerEnv, refuse } from '../maker-api'
import { page } from '../page'
import type { PushService } from '../push'

/**
 * A row of `sandbox.payouts`, with amounts in cents. `refusal` is null unless the payout was
 * refused, and `replyTo` relies on that.
 */
type Payout = {
  id: string
  request_id: string | null
  method: 'standard' | 'instant'
  amount: number
  status: 'pending' | 'paid' | 'refused'
  refusal: string | null
  created_at: string
  arrives_at: string
}

/**
 * `at` comes from whoever adds the payout rather than from the clock, so a payout can also be
 * recorded for another time.
 */
type NewPayout = Pick<Payout, 'method' | 'amount' | 'status'> & {
  refusal?: string | null
  requestId?: string
  at: Date
}

const leastCents = 50
/**
 * Calendar days after a payment's last change, whereas a standard payout takes business days to
 * arrive.
 */
const daysUntilAvailable = 2
const minutesBetweenInstant = 30

const noAccount = 'No Stripe account found. Please connect a Stripe account.'

const money = (cents: number) => `$${(cents / 100).toFixed(2)}`

const toSeconds = (instant: string) => Math.floor(Date.parse(instant) / 1000)

/**
 * Built from the stored row alone, so a repeated request gets the same reply as the first, whether
 * it succeeded or was refused.
 */
const replyTo = ({ refusal }: Payout) =>
  refusal === null
    ? { success: true, message: 'Your transfer is on its way.' }
    : { success: false, message: refusal }

export type Payouts = ReturnType<typeof createPayouts>

/** What a professional's Stripe account holds, and what she sends from it to her bank. */
export function createPayouts({ sql }: DataService, clock: Clock, push: PushService) {
  // Refused payouts moved no money, so they must stay out of the sums. The newest comes first, for
  // the lists shown to her.
  const readPayouts = async (userId: string) => {
    const { rows } = await sql.query<Payout>(
      `select * from sandbox.payouts where user_id = $1 and status <> 'refused' order by created_at desc`,
      [userId],
    )
    return rows
  }

  /** Everything clients have paid, less Stripe's fees and what she has sent to her bank. */
  async function readBalance(userId: string, now = clock.now()) {
    // The fee is 2.9% plus 35 cents, rounded for each payment before adding up: 10000 cents cost
    // 290 + 35 = 325 and leave 9675. Payments at least two days old count as settled, later ones
    // as recent. The casts to int keep the sums plain numbers for the arithmetic below.
    const { rows } = await sql.query<{ settled: number; recent: number }>(
      `select coalesce(sum(net) filter (where updated_at <= $2), 0)::int as settled,
         coalesce(sum(net) filter (where updated_at > $2), 0)::int as recent
       from (
         select updated_at, total - round(total * 0.029 + 35) as net
         from (select updated_at, coalesce(total_amount, amount) as total from api.payments where user_id = $1 and paid)
         where updated_at <= $3
       )`,
      [userId, subDays(now, daysUntilAvailable), now],
    )
    const { settled = 0, recent = 0 } = rows[0] ?? {}
    const payouts = await readPayouts(userId)
    const sum = (some: Payout[]) => some.reduce((total, { amount }) => total + amount, 0)
    // Takes off paid and pending payouts alike, since money on its way has already left the
    // balance.
    const left = settled - sum(payouts)
    // `left` can be negative, because an instant payout also takes money that isn't available yet.
    const available = Math.max(left, 0)
    // What `left` lacks is taken from pending: with 5000 settled, 2000 recent and 5100 paid out,
    // `left` is -100, so 0 is available and 1900 pending.
    const pending = recent + Math.min(left, 0)
    return {
      available,
      pending,
      inTransit: sum(payouts.filter(({ status }) => status === 'pending')),
      instantAvailable: available + pending,
      payouts,
    }
  }

  async function refusalOf(userId: string, method: Payout['method'], amount: number): Promise<string | null> {
    const { available, instantAvailable, payouts } = await readBalance(userId)
    // An instant payout made exactly 30 minutes ago no longer blocks the next. This limit is
    // checked before the funds, so it is the reason given when both apply.
    const since = clock.now().getTime() - minutesBetweenInstant * 60_000
    if (
      method === 'instant' &&
      payouts.some(one => one.method === method && Date.parse(one.created_at) > since)
    ) {
      return 'Instant payouts are limited to once every 30 minutes. Please try again shortly.'
    }
    // Only an instant payout may draw on pending money. An amount equal to the limit still passes.
    const most = method === 'instant' ? instantAvailable : available
    return amount > most ? 'You have insufficient funds for this transfer.' : null
  }

  /** Undefined if she has no Stripe account. */
  async function readAccount(userId: string) {
    // A status that isn't blank decides alone, and only `verified` passes. With a blank or null
    // status the older-style flag decides, and null there counts as yes: only an explicit false
    // holds her back. Payouts must be enabled in either case.
    const { rows } = await sql.query<{ is_ready: boolean }>(
      `select payouts_enabled and case
           when trim(stripe_identity_status) > '' then trim(stripe_identity_status) = 'verified'
           else stripe_identity is not false
         end as is_ready
       from api.stripe_accounts join api.users using (user_id) where user_id = $1`,
      [userId],
    )
    return rows[0]
  }

  async function add(userId: string, { method, amount, status, refusal, requestId, at }: NewPayout) {
    // A standard payout made on a Thursday arrives on Monday, because the weekend is skipped.
    const arrivesAt = method === 'instant' ? at : addBusinessDays(at, 2)
    const { rows } = await sql.query<Payout>(
      `insert into sandbox.payouts (id, user_id, request_id, method, amount, status, refusal, created_at, arrives_at)
       values ($1, $2, $3, $4, $5, $6, $7, $8, $9) returning *`,
      [`po_${randomUUID()}`, userId, requestId, method, amount, status, refusal, at, arrivesAt],
    )
    return rows[0] as Payout
  }

  clock.everyMinute(async () => {
    // Changes the status and returns the rows in one statement, so a payout leaves `pending` once
    // and is announced once. Instant payouts requested below are stored as `paid` and so pass by
    // without a message.
    const { rows } = await sql.query<{ user_id: string; amount: number }>(
      `update sandbox.payouts set status = 'paid'
       where status = 'pending' and arrives_at <= $1 returning user_id, amount`,
      [clock.now()],
    )
    for (const { user_id, amount } of rows) {
      await push.send(user_id, {
        title: 'Your payout has arrived',
        body: `${money(amount)} is in your bank account.`,
        data: { type: 'payment', event: 'payout', navigation: { target: '/main/(tabs)/payments' } },
      })
    }
  })

  // The tail of the queue of payout requests, shared by all callers. `next` is passed to `then`
  // twice so that a failed request doesn't hold up the rest: without the second, its rejection
  // would be handed on and later requests would never run.
  let last: Promise<void> = Promise.resolve()

  /** Behind `requireCaller`. */
  const callerRoutes = new Hono<CallerEnv>()
    .post('/stripe/balance', async c => {
      const { payouts, ...figures } = await readBalance(c.get('userId'))
      // Limits only the list. Older payouts still count in the figures, which are worked out
      // before this filter.
      const since = subDays(clock.now(), 90)
      return c.json({
        ...figures,
        pendingPayouts: payouts
          .filter(({ created_at }) => new Date(created_at) > since)
          .map(({ id, request_id, amount, status, method, created_at, arrives_at }) => ({
            id,
            request_id,
            amount,
            currency: 'usd',
            arrivalDate: toSeconds(arrives_at),
            created: toSeconds(created_at),
            status,
            method,
            statementDescriptor: 'ORVI',
          })),
      })
    })
    // Requests run one after the other, so that a second press finds what the first has moved.
    .use('/stripe/payout', (_, next) => (last = last.then(next, next)))
    .post('/stripe/payout', async c => {
      const userId = c.get('userId')
      const { method, amount, request_id } = c.get('body')
      // A request without a text id matches no earlier one and counts as new.
      const requestId = typeof request_id === 'string' ? request_id : undefined
      const { rows } = await sql.query<Payout>(
        'select * from sandbox.payouts where user_id = $1 and request_id = $2',
        [userId, requestId],
      )
      // Comes before the checks, so a repeat gets the first answer even if her account or balance
      // has changed since. The refusals by status code below record nothing, so the same id can be
      // tried again after them.
      if (rows[0]) return c.json(replyTo(rows[0]))

      if (method !== 'standard' && method !== 'instant')
        return refuse(c, 400, 'There is no such payout method.')
      // Amounts are whole cents, so 100.5 is turned away just like 49.
      if (typeof amount !== 'number' || !Number.isInteger(amount) || amount < leastCents) {
        return refuse(c, 400, 'Minimum payout amount is $0.50')
      }
      const account = await readAccount(userId)
      if (!account) return refuse(c, 404, noAccount)
      if (!account.is_ready) return refuse(c, 409, 'Payments are not set up yet.')

      // Reading the balance and adding the row are separate steps; the queue keeps another request
      // from slipping in between and spending the same money.
      const refusal = await refusalOf(userId, method, amount)
      // A refusal is recorded too, under its request id. Otherwise an instant payout is `paid` at
      // once and a standard one waits for the job above.
      const status = refusal ? 'refused' : method === 'instant' ? 'paid' : 'pending'
      return c.json(
        replyTo(await add(userId, { requestId, method, amount, status, refusal, at: clock.now() })),
      )
    })
    .post('/api/create-login-link', async c => {
      const userId = c.get('userId')
      if (!(await readAccount(userId))) return refuse(c, 404, noAccount)
      const token = randomUUID()
      // The map is declared further down, but this runs only when a request comes in, after
      // `createPayouts` has set it up.
      openOnce.set(token, userId)
      return c.json({ url: `${new URL(c.req.url).origin}/dashboard/${token}` })
    })

  /** The links to her account that nobody has opened yet. */
  const openOnce = new Map<string, string>()

  const pages = new Hono().get('/dashboard/:token', async c => {
    const userId = openOnce.get(c.req.param('token'))
    if (!userId) {
      const used = html`<h1>This link has been used</h1><p>Open your dashboard from the app again.</p>`
      return c.html(page('Link used', used), 410)
    }
    // Removed before the first `await`, so that a second request arriving meanwhile already finds
    // the link used. The link is also spent if reading the balance then fails.
    openOnce.delete(c.req.param('token'))
    const { available, pending, inTransit, payouts } = await readBalance(userId)
    return c.html(
      page(
        'Your Stripe account',
        html`<h1>Your Stripe account</h1>
<p class="quiet">This page stands in for Stripe's dashboard.</p>
<div class="card">Available <b>${money(available)}</b></div>
<div class="card">Pending <b>${money(pending)}</b></div>
<div class="card">On the way to your bank <b>${money(inTransit)}</b></div>
<h2>Payouts</h2>
${payouts.map(
  ({ amount, status, created_at }) =>
    html`<div class="card"><b>${money(amount)}</b> ${status}<br><small>${format(created_at, 'PPP')}</small></div>`,
)}`,
      ),
    )
  })

  return { add, readBalance, callerRoutes, pages }
}
