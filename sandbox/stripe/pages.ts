/*
 * Takes card payments in two ways over the same `intents`: an HTML form behind a payment link, and
 * two JSON routes for the browser's payment sheet. Both look the intent up, pass the card's digits
 * to `confirm` and turn its ending into an answer. Only the link page sends the professional a
 * message.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'
import { refuse } from '../maker-api'
import { page } from '../page'
import type { PushService } from '../push'
import { digitsOf } from './cards'
import type { Intent, Intents } from './intents'

/**
 * Amounts are whole cents: 1050 becomes $10.50.
 */
const money = (cents: number) => `$${(cents / 100).toFixed(2)}`

const paid = page('Paid', html`<h1>Thank you!</h1><p>Your payment has gone through.</p>`)
const notFound = page(
  'No longer valid',
  html`<h1>This link is no longer valid</h1><p>You have paid nothing here.</p>`,
)

/**
 * Shown again with a `refusal` after a declined card, so that another card can be tried at the
 * same address.
 */
const form = ({ name, total_amount }: Intent, refusal?: string) =>
  page(
    name,
    html`<h1>${name}</h1>
<p>${money(total_amount)}</p>
<form method="post">
  <label>Card number <input name="card" inputmode="numeric" autocomplete="cc-number" required autofocus></label>
  ${refusal && html`<p class="alert" role="alert">${refusal}</p>`}
  <button class="main">Pay ${money(total_amount)}</button>
</form>
<p class="quiet">4242 4242 4242 4242 pays, 4000 0000 0000 0002 is declined.</p>`,
  )

/**
 * The pages where somebody types in a card: the client behind a link, or whoever pays in the browser version's
 * payment sheet.
 */
export function paymentPages(intents: Intents, push: PushService) {
  // Anything that isn't a deposit is announced as a payment received, in the title as well as in
  // the event.
  const tellOfLink = async ({ id, user_id, type, name, total_amount }: Intent) =>
    push.send(user_id, {
      title: type === 'deposit' ? 'Deposit paid' : 'Payment received',
      body: `${money(total_amount)} for ${name} was paid with your link.`,
      data: {
        type: 'payment',
        event: type === 'deposit' ? 'deposit_paid' : 'payment_link_succeeded',
        payment_id: await intents.findPaymentId(id),
      },
    })

  return new Hono()
    .get('/pay/:token', async c => {
      const intent = await intents.find(c.req.param('token'))
      // The optional chaining covers two cases at once: no intent for this token, and an intent
      // that was not made as a link.
      if (!intent?.is_link || intent.status === 'void') return c.html(notFound, 410)
      return c.html(intent.status === 'paid' ? paid : form(intent))
    })
    .post('/pay/:token', intents.inTurn, async c => {
      const { card } = await c.req.parseBody()
      const intent = await intents.find(c.req.param('token'))
      if (!intent?.is_link || intent.status === 'void') return c.html(notFound, 410)
      // `confirm` has the last word: it can still answer `void` or `declined` after the check
      // above has passed, so both are handled again here.
      const ending = await intents.confirm(intent.secret, digitsOf(card))
      if (ending.status === 'declined') return c.html(form(intent, ending.reason), 402)
      if (ending.status === 'void') return c.html(notFound, 410)
      // `intent` was read before `confirm`. A form sent again for a link already paid finds `paid`
      // here, so she gets no second message and the client still sees the thanks.
      if (intent.status === 'open') await tellOfLink(intent)
      return c.html(paid)
    })
    .get('/sim/stripe/intent', async c => {
      const intent = await intents.find(c.req.query('client_secret') ?? '')
      if (!intent) return refuse(c, 404, 'There is no such payment.')
      const { id, total_amount, status, type } = intent
      // A top-up offers Cash App besides the card; other types offer the card alone.
      const payment_method_types = type === 'top-up' ? ['cashapp', 'card'] : ['card']
      return c.json({ id, amount: total_amount, status, payment_method_types })
    })
    .post('/sim/stripe/confirm', intents.inTurn, async c => {
      const { client_secret, card } = await c.req.json<{ client_secret: string; card?: string }>()
      const ending = await intents.confirm(client_secret, digitsOf(card))
      // The sheet can tell the two failures apart by status: 402 means another card may work, 409
      // that the payment itself is void.
      if (ending.status === 'declined') return refuse(c, 402, ending.reason)
      if (ending.status === 'void') return refuse(c, 409, ending.reason)
      return c.json({ status: 'succeeded' })
    })
}
