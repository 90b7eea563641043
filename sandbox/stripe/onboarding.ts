/*
 * Plays Stripe's part in setting up an account and checking an identity. The caller's routes make
 * a random token, remember whose it is in one of two maps in memory, and answer with an address
 * ending in that token. The pages look the token up, offer a list of endings and write the chosen
 * one to the database before handing back to the app. A job on the sandbox clock completes
 * identity checks left processing. Both page writes and that job end in `noteReadiness`, so the
 * order in which she finishes the two parts does not matter.
 */
import { randomUUID } from 'node:crypto'
import { subMinutes } from 'date-fns'
import { Hono } from 'hono'
import { html } from 'hono/html'
import type { Clock } from '../clock'
import type { DataService } from '../data-service'
import { handBack } from '../hand-back'
import { type CallerEnv, refuse } from '../maker-api'
import { page } from '../page'
import { accountIdOf } from './account-id'

/**
 * Return addresses are lower-cased before they are compared with this, so it must itself stay in
 * lower case.
 */
const appScheme = 'com.talvenor.orvi://'

/** The flags that each way out of Stripe's onboarding sets for her account. */
const onboardingEnds: Record<string, { details: boolean; payouts: boolean }> = {
  Finish: { details: true, payouts: true },
  'Finish, payouts still off': { details: true, payouts: false },
  'Leave unfinished': { details: false, payouts: false },
}

/** How an identity check can end: the status, and why Stripe wants to see more. */
const identityEnds: Record<string, { status: string; code?: string }> = {
  Verified: { status: 'verified' },
  Processing: { status: 'processing' },
  Canceled: { status: 'canceled' },
  ...Object.fromEntries(
    [
      'document_invalid',
      'document_expired',
      'document_type_not_supported',
      'document_country_not_supported',
      'selfie_mismatch',
    ].map(code => [`More information needed: ${code}`, { status: 'requires_input', code }]),
  ),
}

/**
 * Each key of `ends` is both the text on a button and the value it submits, and the POST handlers
 * use that value to look the ending up again. The form names no action, so it posts to the address
 * it was opened at, token included.
 */
const choices = (title: string, ends: object) =>
  page(
    title,
    html`<h1>${title}</h1>
<p class="quiet">This page stands in for Stripe. Choose how it ends.</p>
<form method="post">
  ${Object.keys(ends).map(end => html`<button class="card" name="end" value="${end}">${end}</button>`)}
</form>`,
  )

/**
 * Answers an unknown token and an unknown choice alike.
 */
const gone = page(
  'No longer valid',
  html`<h1>This page is no longer valid</h1><p>Open it from the app again.</p>`,
)

/** How a professional gets an account at Stripe and proves who she is. */
export function createOnboarding({ sql }: DataService, clock: Clock, appOrigin?: string) {
  /** Whose pages are open, by the last segment of their addresses. */
  const accountPages = new Map<string, string>()
  // The return address is kept here because the form sends back only the chosen ending.
  const identityPages = new Map<string, { userId: string; returnUrl: string }>()

  /** Tells the payments tab once nothing is missing any more. */
  const noteReadiness = () =>
    sql.query(
      `update api.users u set stripe_enabled = true from api.stripe_accounts a
       where a.user_id = u.user_id and not u.stripe_enabled and u.stripe_identity_status = 'verified'
         and a.details_submitted and a.charges_enabled and a.payouts_enabled`,
    )

  clock.everyMinute(async () => {
    // A check counts as verified once its last change is at least a minute old: at 12:05, those
    // changed at 12:04 or before.
    await sql.query(
      `update api.users set stripe_identity = true, stripe_identity_status = 'verified', stripe_identity_updated_at = $1
       where stripe_identity_status = 'processing' and stripe_identity_updated_at <= $2`,
      [clock.now(), subMinutes(clock.now(), 1)],
    )
    // Comes after the update, so that a check verified in this run counts at once.
    await noteReadiness()
  })

  /** Behind `requireCaller`. */
  const callerRoutes = new Hono<CallerEnv>()
    .post('/createAccount', c => c.json({ account: accountIdOf(c.get('userId')) }))
    .post('/createAccountLink', c => {
      const token = randomUUID()
      // Submitting the page does not remove the token, so the page can be loaded and sent again.
      accountPages.set(token, c.get('userId'))
      return c.json({ url: `${new URL(c.req.url).origin}/connect/${token}` })
    })
    .post('/identity/session', async c => {
      const userId = c.get('userId')
      const { return_url } = c.get('body')
      // The type is checked first, because the body may hold anything. Only the comparison ignores
      // case; the address is kept as it was sent.
      if (typeof return_url !== 'string' || !return_url.toLowerCase().startsWith(appScheme)) {
        return refuse(c, 400, 'The return address does not lead to the app.')
      }
      const token = randomUUID()
      // A later session replaces this id, yet the page of an earlier one still works, since pages
      // are found by token and not by this column.
      await sql.query('update api.users set stripe_identity_session_id = $2 where user_id = $1', [
        userId,
        `vs_${token}`,
      ])
      identityPages.set(token, { userId, returnUrl: return_url })
      return c.json({ url: `${new URL(c.req.url).origin}/identity/${token}` })
    })

  const pages = new Hono()
    .get('/connect/:token', c =>
      accountPages.has(c.req.param('token'))
        ? c.html(choices('Your account at Stripe', onboardingEnds))
        : c.html(gone, 410),
    )
    .post('/connect/:token', async c => {
      const userId = accountPages.get(c.req.param('token'))
      // A missing field becomes the text "undefined", which is no ending, and so leads to the 410
      // below. `details` fills two columns: "Finish, payouts still off" stores details true,
      // charges true, payouts false, and "Leave unfinished" afterwards leaves all three as they
      // are.
      const end = onboardingEnds[String((await c.req.parseBody()).end)]
      if (!userId || !end) return c.html(gone, 410)
      // Leaving half-way takes back nothing that she has provided earlier.
      await sql.query(
        `insert into api.stripe_accounts as a (user_id, account_id, details_submitted, charges_enabled, payouts_enabled)
         values ($1, $2, $3, $3, $4)
         on conflict (user_id) do update set details_submitted = a.details_submitted or $3,
           charges_enabled = a.charges_enabled or $3, payouts_enabled = a.payouts_enabled or $4`,
        [userId, accountIdOf(userId), end.details, end.payouts],
      )
      // Needs the row written above; it completes the setup if her identity was verified earlier.
      await noteReadiness()
      return handBack(c, { type: 'sandbox:return', url: `${appScheme}stripe-return` }, appOrigin)
    })
    .get('/identity/:token', c =>
      identityPages.has(c.req.param('token'))
        ? c.html(choices('Verify your identity', identityEnds))
        : c.html(gone, 410),
    )
    .post('/identity/:token', async c => {
      const session = identityPages.get(c.req.param('token'))
      // "More information needed: selfie_mismatch" gives `requires_input` with the code
      // `selfie_mismatch`. Endings without a code store null and so clear an earlier one. In the
      // update, `coalesce` lets a first check through: a null status compared with `not in` would
      // yield null, and no row would change.
      const end = identityEnds[String((await c.req.parseBody()).end)]
      if (!session || !end) return c.html(gone, 410)
      // She may have opened a second page. Closing that one, or waiting for its answer, takes back nothing.
      await sql.query(
        `update api.users set stripe_identity = $2, stripe_identity_status = $3, stripe_identity_error_code = $4,
           stripe_identity_error_reason = null, stripe_identity_updated_at = $5
         where user_id = $1
           and ($3 not in ('canceled', 'processing') or coalesce(stripe_identity_status, '') not in ('verified', 'processing'))`,
        [session.userId, end.status === 'verified', end.status, end.code ?? null, clock.now()],
      )
      await noteReadiness()
      // She is sent back even if the update changed nothing because an earlier check stands.
      return handBack(c, { type: 'sandbox:return', url: session.returnUrl }, appOrigin)
    })

  return { callerRoutes, pages }
}
