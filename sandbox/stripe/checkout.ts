/*
 * Asks for payments with cards that aren't on file; no money moves here. `readVisit` or
 * `readQuickPayment` checks the account and the request and makes a `NewIntent` of it, then
 * `openSheet` returns a secret for the payment sheet or `sendLink` an address for the client. A
 * top-up skips the readers and goes straight to `openSheet`. Amounts arrive in dollars and are in
 * cents from `readAmounts` on. Refusals are thrown, so a reader can stop a route from inside a
 * nested call.
 */
import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { findAppointment } from '../client-messages'
import type { DataService } from '../data-service'
import type { CallerEnv } from '../maker-api'
import type { Intents, NewIntent } from './intents'
import { readSeen } from './seen'

/**
 * Both limits are allowed values themselves and apply to the total including the tip.
 */
const leastCents = 50
const mostCents = 99_999_999
const mostTopUpDollars = 500
/** The fee for Tap to Pay. The app shows it to her, but doesn't send it. */
const tapToPayCents = 10

/**
 * Returning `never` lets a call stand after `??` or in a `return` without changing the type of the
 * result.
 */
const refuse = (status: 400 | 404 | 409, message: string): never => {
  throw new HTTPException(status, { message })
}

/** Reads dollars with at most two decimals. */
function readCents(dollars: unknown): number {
  // 10.7 gives 1070, while 10.005 rounds to whole cents that no longer equal it and is refused.
  // NaN fails the comparison with 0. Zero passes, because a tip may be 0.
  const cents = typeof dollars === 'number' ? Math.round(dollars * 100) : Number.NaN
  // Whole cents divided by 100 are exactly the dollars.
  return cents >= 0 && cents / 100 === dollars ? cents : refuse(400, 'The amount is not valid.')
}

function readAmounts({ totalAmount, baseAmount, tipAmount }: Record<string, unknown>) {
  const total_amount = readCents(totalAmount)
  const tip_amount = readCents(tipAmount ?? 0)
  // Subtracting whole cents is exact: 3148 - 525 = 2623 matches a base of 26.23. A base that isn't
  // sent isn't checked.
  const amount = total_amount - tip_amount
  if (amount < 0 || (baseAmount !== undefined && readCents(baseAmount) !== amount)) {
    return refuse(400, 'The tip and the amount do not add up.')
  }
  if (total_amount < leastCents) return refuse(400, 'A card payment is at least $0.50.')
  if (total_amount > mostCents) return refuse(400, 'A card payment is at most $999,999.99.')
  return { amount, tip_amount, total_amount }
}

const textOr = (text: unknown, otherwise: string) => (typeof text === 'string' && text.trim()) || otherwise

/** Starts payments with cards that aren't on file. */
export function checkoutRoutes(data: DataService, intents: Intents) {
  const { server } = data

  async function checkAccount(userId: string) {
    const { data: account } = await server
      .from('stripe_accounts')
      .select('charges_enabled')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    if (!account) refuse(404, 'No Stripe account found. Please connect a Stripe account.')
    // `refuse` has already thrown if there is no account; the `?.` is for the type checker, which
    // doesn't conclude that from the call.
    if (!account?.charges_enabled) refuse(409, 'Payments are not set up yet.')
  }

  async function findClient(userId: string, id: unknown): Promise<number | null> {
    // A quick payment may have no client, and then null is stored. Any other id must be in her own
    // book.
    if (id === undefined || id === null || id === '' || id === 'test-client') return null
    // An id that isn't a number is looked up as 0 instead of NaN.
    const { data: client } = await server
      .from('client_beautician')
      .select('client')
      .eq('user_id', userId)
      .eq('client', Number(id) || 0)
      .maybeSingle()
      .throwOnError()
    return client?.client ?? refuse(404, 'This client does not exist.')
  }

  async function readVisit(c: Context<CallerEnv>, appointmentId: unknown): Promise<NewIntent> {
    const user_id = c.get('userId')
    const body = c.get('body')
    await checkAccount(user_id)
    const appointment =
      (await findAppointment(data, user_id, appointmentId)) ?? refuse(404, 'This appointment does not exist.')
    // The client comes from the appointment, whatever the body says.
    const { appointment_id, client_id } = appointment
    const visit = { type: 'appointment', appointment_id, seen: readSeen(body) } as const
    const whyNot = await intents.whyNotDue(visit)
    if (whyNot) refuse(409, whyNot)
    const name = textOr(body.paymentName, 'Appointment')
    // The amounts are read last, so a visit that is no longer due is answered with 409 even if the
    // amounts are wrong too.
    return { ...visit, user_id, client_id, name, ...readAmounts(body) }
  }

  async function readQuickPayment(c: Context<CallerEnv>): Promise<NewIntent> {
    const user_id = c.get('userId')
    const body = c.get('body')
    await checkAccount(user_id)
    // A blank id becomes null, so that requests without an id are not taken for one another.
    const request_id = textOr(body.request_id, '') || null
    if (request_id && (await intents.isPaid(user_id, request_id))) {
      refuse(409, 'This payment has already been paid.')
    }
    const client_id = await findClient(user_id, body.client_id)
    const name = textOr(body.paymentName, 'Quick Payment')
    return { user_id, type: 'quick-pay', request_id, client_id, name, ...readAmounts(body) }
  }

  const openSheet = async (c: Context<CallerEnv>, intent: NewIntent) =>
    c.json({
      customer: `cus_${intent.client_id ?? intent.user_id}`,
      ephemeralKey: 'ek_sandbox',
      paymentIntent: await intents.ask(intent),
    })

  const sendLink = async (c: Context<CallerEnv>, intent: NewIntent) =>
    c.json({ url: await intents.askByLink(new URL(c.req.url).origin, intent) })

  /** For a payment link, the app sends the whole `appointment` instead of an `appointment_id`. */
  const appointmentIdOf = ({ appointment_id, appointment }: Record<string, unknown>) => {
    // The id at the top level wins, then `appointment.appointment_id`, then `appointment.id`.
    const { id, appointment_id: inner } = (appointment ?? {}) as Record<string, unknown>
    return appointment_id ?? inner ?? id
  }

  return new Hono<CallerEnv>()
    .post('/payment-sheet', async c => openSheet(c, await readVisit(c, appointmentIdOf(c.get('body')))))
    .post('/payment-link', async c => sendLink(c, await readVisit(c, appointmentIdOf(c.get('body')))))
    .post('/direct-payment-sheet', async c => openSheet(c, await readQuickPayment(c)))
    .post('/direct-payment-link', async c => sendLink(c, await readQuickPayment(c)))
    .post('/tap-to-pay', async c => {
      const { appointment_id } = c.get('body')
      const due = await (appointment_id ? readVisit(c, appointment_id) : readQuickPayment(c))
      // The fee is added to both figures, so their difference is still the tip: 12 dollars become
      // 1210 cents. The limits were checked before this.
      const client_secret = await intents.ask({
        ...due,
        amount: due.amount + tapToPayCents,
        total_amount: due.total_amount + tapToPayCents,
      })
      return c.json({ client_secret })
    })
    .post('/reload-balance', async c => {
      const { amount: dollars } = c.get('body')
      // `Number.isInteger` also refuses digits sent as a string.
      if (!Number.isInteger(dollars) || Number(dollars) < 1 || Number(dollars) > mostTopUpDollars) {
        return refuse(400, 'A top-up is a whole amount from $1 to $500.')
      }
      const amount = Number(dollars) * 100
      const user_id = c.get('userId')
      // Without a `client_id`, `openSheet` names her as the customer. Her Stripe account isn't
      // checked for a top-up.
      return openSheet(c, { user_id, type: 'top-up', name: 'Texts', amount, total_amount: amount })
    })
}
