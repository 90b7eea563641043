/*
 * Puts the sign-in service behind HTTP. A browser is known by a random token in a cookie, and its
 * session is looked up by that token. The first router answers any browser, signed in or not; the
 * second lets nobody past without a session, and some of its changes also ask for a recent
 * sign-in. Handlers take their text fields through `field`, call the service and reply with JSON.
 */
import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { deleteCookie, getCookie, setCookie } from 'hono/cookie'
import { createMiddleware } from 'hono/factory'
import { readBody } from '../maker-api'
import type { Tokens } from '../tokens'
import type { Session } from './accounts'
import { refusal } from './refusals'
import type { SignInService } from './service'

const clientCookie = 'sandbox_client'

/** For this long after proving who she is, she may change her account. */
const freshMinutes = 10

/** Set by the app when a log-out has failed. The browser then counts as signed out until the next sign-in. */
const leftCookie = 'sandbox_client_left'

/**
 * With the left cookie set, the old token is ignored although the browser still sends it.
 * `nameClient` then makes up a new token, so the next sign-in doesn't pick up the old one.
 */
const clientTokenOf = (c: Context) => (getCookie(c, leftCookie) ? undefined : getCookie(c, clientCookie))

/** The token that identifies the calling browser, which keeps it in a cookie from now on. */
export function nameClient(c: Context, clientToken = clientTokenOf(c) ?? randomUUID()): string {
  // The cookie lasts 365 days in seconds and starts anew with each call. `httpOnly` keeps it from
  // scripts in the page.
  setCookie(c, clientCookie, clientToken, { httpOnly: true, sameSite: 'Lax', path: '/', maxAge: 31_536_000 })
  deleteCookie(c, leftCookie)
  return clientToken
}

/** Reads the text fields of a body. Nothing else is ever sent to the sign-in service. */
const readFields = createMiddleware<{ Variables: { field: (name: string) => string } }>(async (c, next) => {
  // An empty body, as with a GET, is read as an empty object, so that `field` works on every
  // route.
  const body = readBody((await c.req.text()) || '{}') ?? {}
  // A field that is missing or isn't text becomes an empty string. Handlers therefore can't tell
  // "not sent" from "sent empty".
  c.set('field', name => (typeof body[name] === 'string' ? body[name] : ''))
  await next()
})

/** The addresses that the sign-in SDK would call. */
export function signInRoutes(
  { accounts, attempts, codes, phoneNumbers, deleteAccount }: SignInService,
  tokens: Tokens,
) {
  const describeUser = async (userId: string) => ({
    ...(await accounts.describe(userId)),
    ...(await phoneNumbers.ofAccount(userId)),
  })

  // Has to run before `freshlySignedIn` and the handlers of the second router, which take the
  // session from the context without checking it.
  const signedIn = createMiddleware<{ Variables: { session: Session } }>(async (c, next) => {
    const session = await accounts.activeSession(clientTokenOf(c))
    if (!session) throw refusal('signedOut')
    c.set('session', session)
    await next()
  })

  const freshlySignedIn = createMiddleware<{ Variables: { session: Session } }>(async (c, next) => {
    // A session of exactly 10 minutes is refused. `/client` reports the need from 9 minutes on, so
    // the app can ask before a change fails.
    if (c.get('session').minutesOld >= freshMinutes) throw refusal('needsFreshSignIn')
    await next()
  })

  const client = new Hono()
    .use(readFields)
    .get('/client', async c => {
      const session = await accounts.activeSession(clientTokenOf(c))
      // Being signed out is a normal answer here, not a 401.
      if (!session) return c.json({ session: null, user: null })
      const { sessionId: id, userId, minutesOld } = session
      // This leaves a minute for what follows.
      const needsReverification = minutesOld >= freshMinutes - 1
      return c.json({
        // With the token, the app can read her data right away.
        session: { id, userId, needsReverification, token: await tokens.issue(userId, 'supabase') },
        user: await describeUser(userId),
      })
    })
    .post('/sign-in', async c => {
      const field = c.get('field')
      // Any strategy means signing in with a code; without one it is the password. Both name the
      // browser first, because the later steps send no id of the attempt: the token is all that
      // ties them to it.
      const attempt = field('strategy')
        ? attempts.signInWithCode(nameClient(c), field('strategy'), field('identifier'))
        : attempts.signInWithPassword(nameClient(c), field('identifier'), field('password'))
      return c.json(await attempt)
    })
    .post('/sign-in/attempt', async c => {
      const field = c.get('field')
      return c.json(await attempts.attemptFirstFactor(nameClient(c), field('strategy'), field('code')))
    })
    .post('/sign-in/reset-password', async c =>
      c.json(await attempts.resetPassword(nameClient(c), c.get('field')('password'))),
    )
    .post('/sign-up', async c => {
      const field = c.get('field')
      return c.json(await attempts.signUp(nameClient(c), field('emailAddress'), field('password')))
    })
    .post('/sign-up/prepare', async c => c.json(await attempts.sendSignUpCode(nameClient(c))))
    .post('/sign-up/attempt', async c =>
      c.json(await attempts.attemptSignUp(nameClient(c), c.get('field')('code'))),
    )
    .post('/session/activate', async c => {
      // The service says whose session it is, so the reply describes that user and not one named
      // by the request.
      const userId = await accounts.activate(nameClient(c), c.get('field')('sessionId'))
      return c.json(await describeUser(userId))
    })
    .post('/session/token', async c => {
      const session = await accounts.activeSession(clientTokenOf(c))
      // Any other template, or none, gets the default token.
      const template = c.get('field')('template') === 'supabase' ? 'supabase' : 'default'
      // Without a session no token is issued, and the reply is still a 200.
      return c.json({ jwt: session && (await tokens.issue(session.userId, template)) })
    })
    .post('/session/end', async c => {
      // The cookie stays, so the browser keeps its token for the next sign-in.
      await accounts.endSessions(clientTokenOf(c))
      return c.json(null)
    })

  // The two reverify routes do without `freshlySignedIn`, since they are the way to become fresh
  // again. Sending and checking the code for a phone number need no fresh sign-in either; adding
  // the number does.
  const account = new Hono()
    .use(readFields, signedIn)
    .post('/session/reverify/prepare', async c => {
      const { sessionId, email } = c.get('session')
      await codes.send(sessionId, email)
      return c.json(null)
    })
    .post('/session/reverify/attempt', async c => {
      const { sessionId, email } = c.get('session')
      // The result isn't looked at, so only an exception keeps a wrong code from reaching
      // `refresh`. The session and address must be the ones the code was sent for.
      await codes.check(sessionId, email, c.get('field')('code'))
      await accounts.refresh(sessionId)
      return c.json(null)
    })
    .get('/me', async c => c.json(await describeUser(c.get('session').userId)))
    .patch('/me', freshlySignedIn, async c => {
      await phoneNumbers.makePrimary(c.get('session').userId, c.get('field')('primaryPhoneNumberId'))
      return c.json(null)
    })
    .delete('/me', freshlySignedIn, async c => {
      await deleteAccount(c.get('session').userId)
      return c.json(null)
    })
    .post('/me/password', freshlySignedIn, async c => {
      const field = c.get('field')
      await accounts.changePassword(c.get('session'), field('currentPassword'), field('newPassword'))
      return c.json(null)
    })
    .post('/me/phone-numbers', freshlySignedIn, async c =>
      c.json(await phoneNumbers.add(c.get('session').userId, c.get('field')('phoneNumber'))),
    )
    .post('/me/phone-numbers/:id/prepare', async c =>
      c.json(await phoneNumbers.prepare(c.get('session').userId, c.req.param('id'))),
    )
    .post('/me/phone-numbers/:id/attempt', async c =>
      c.json(await phoneNumbers.attempt(c.get('session').userId, c.req.param('id'), c.get('field')('code'))),
    )

  // The order matters: `signedIn` covers every path of the second router, so if that came first,
  // signing in would itself need a session. The body is read once per router, which works because
  // Hono keeps its text.
  return new Hono().route('/', client).route('/', account)
}
