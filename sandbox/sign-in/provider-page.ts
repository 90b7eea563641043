import { type Context, Hono } from 'hono'
import { html } from 'hono/html'
import { HTTPException } from 'hono/http-exception'
import { handBack } from '../hand-back'
import { page } from '../page'
import { nameClient } from './routes'
import type { SignInService } from './service'

const providers: Record<string, string> = { oauth_google: 'Google', oauth_apple: 'Apple' }

/**
 * The page that Google or Apple would show. At the end it tells the window that opened it, if that is the app, which
 * session there is now.
 */
export function providerPage({ accounts, attempts }: SignInService, appOrigin?: string) {
  const end = (c: Context, createdSessionId: string | null) =>
    handBack(c, { type: 'sandbox:oauth', createdSessionId }, appOrigin)

  // Draws the page both at first and after a refusal, when the name and address entered are filled
  // in again beside the problem.
  const choose = async (c: Context, { email = '', name = '', problem = '' } = {}) => {
    // A missing or unknown strategy shows the page as Google's.
    const provider = providers[c.req.query('strategy') ?? ''] ?? 'Google'
    const known = await accounts.list()
    return c.html(
      page(
        `Sign in with ${provider}`,
        html`<h1>Sign in with ${provider}</h1>
<p class="quiet">This page stands in for ${provider}. Nothing you enter leaves this computer.</p>
<form method="post">
  ${known.map(
    account => html`<button class="card" name="email" value="${account.email}">
    ${account.fullName ?? account.email}${account.fullName && html`<br><small>${account.email}</small>`}
  </button>`,
  )}
</form>
<form method="post">
  <h2>Another account</h2>
  ${problem && html`<p class="alert" role="alert">${problem}</p>`}
  <label>Name <input name="name" value="${name}" autocomplete="name"></label>
  <label>E-mail <input name="email" value="${email}" type="email" required autocomplete="email"></label>
  <button class="main">Continue</button>
</form>
<form method="post"><button class="plain" name="cancel" value="yes">Cancel</button></form>`,
      ),
    )
  }

  return new Hono()
    .get('/', c => choose(c))
    .post('/', async c => {
      const { email, name } = (await c.req.parseBody()) as { email?: string; name?: string }
      // The cancel button sits in a form of its own that sends no address, so it ends here.
      if (!email) return end(c, null)
      try {
        // For a known address the name entered is ignored; it counts only when the account is
        // created.
        const account = (await accounts.find(email)) ?? (await accounts.create(email, name))
        const { createdSessionId } = await attempts.complete(nameClient(c), account)
        return end(c, createdSessionId)
      } catch (error) {
        // An `HTTPException` becomes a message on the page, so the user can try again. Other
        // errors are passed on.
        if (error instanceof HTTPException) return choose(c, { email, name, problem: error.message })
        throw error
      }
    })
}
