/*
 * Charges a client's saved card for a deposit or a fee, and asks for the money by link when the
 * card attempt returns an error. Both routes bring their differently shaped bodies into one
 * `Charge` and pass it to `charge`, which looks up the appointment, an earlier payment, whether
 * the visit is still due and what the policy allows before it tries the card. The outcome is
 * stored through `intents` before the client is told. Both routes run through `intents.inTurn`, so
 * a repeated press sees the payment that the first one recorded.
 */
import { type Context, Hono } from 'hono'
import { type ClientMessages, findAppointment } from '../client-messages'
import type { DataService, ServerClient } from '../data-service'
import { type CallerEnv, refuse } from '../maker-api'
import type { Cards } from './cards'
import type { Intents, SeenVisit } from './intents'
import { readSeen } from './seen'

/**
 * Compared with the amount before the card fee is added: 50 passes and 49 is refused.
 */
const smallestChargeCents = 50

/** What a client who bears the card fee pays on top: 3.5% and 35 cents, rounded up. */
const processingFeeCents = (cents: number) => Math.ceil((cents * 35) / 1000) + 35

/** What a client's saved card can be charged for, with the words and settings for each. */
const kinds = {
  deposit: {
    policy: 'deposit',
    name: 'Deposit',
    what: 'deposit',
    setting: 'deposit_charged',
    message: 'deposit',
  },
  'no-show': {
    policy: 'noshow',
    name: 'No-show fee',
    what: 'no-show fee',
    setting: 'fee_charged',
    message: 'fee',
  },
  'late-cancellation': {
    policy: 'cancellation',
    name: 'Late cancellation fee',
    what: 'late cancellation fee',
    setting: 'fee_charged',
    message: 'fee',
  },
} as const

type Kind = keyof typeof kinds

/** What decides about a charge: her account, her policy, who pays the card fee, and the agreed price. */
async function readTerms(server: ServerClient, userId: string, appointmentId: number) {
  // None of the three reads needs another's result. A missing account stays null for `refusalOf`
  // to answer, whereas a missing user row or a failed query rejects the whole call.
  const [{ data: account }, { data: settings }, { data: booked }] = await Promise.all([
    server
      .from('stripe_accounts')
      .select('charges_enabled')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError(),
    server
      .from('users')
      .select('policy:policies(*), preference:transaction_fee_preferences(fee_type)')
      .eq('user_id', userId)
      .single()
      .throwOnError(),
    server.from('appointment_services').select('price').eq('appointment_id', appointmentId).throwOnError(),
  ])
  // Each price becomes whole cents before the sum, so fractions don't pile up: 19.99 and 5.5 give
  // 1999 + 550 = 2549. A null price counts as 0.
  const priceCents = booked
    .map(({ price }) => Math.round((price ?? 0) * 100))
    .reduce((sum, cents) => sum + cents, 0)
  return { account, ...settings, priceCents }
}

type Terms = Awaited<ReturnType<typeof readTerms>>

/** Why she may not charge this; undefined if she may. */
function refusalOf(
  kind: Kind,
  { account, policy, priceCents }: Terms,
  dollars: unknown,
  cents: unknown,
): [status: 400 | 404 | 409, message: string] | undefined {
  // `column` is the prefix of three policy columns and differs from the kind itself: "no-show"
  // reads `noshow_enabled`, `noshow_fee_amount` and `noshow_fee_type`.
  const { policy: column, what } = kinds[kind]
  if (!account) return [404, 'No Stripe account found. Please connect a Stripe account.']
  if (!account.charges_enabled) return [409, 'Payments are not set up yet.']
  if (!policy?.[`${column}_enabled`]) return [400, `Your policy asks for no ${what}.`]
  // Whole cents divided by 100 are exactly the dollars, so a fraction of a cent doesn't pass either.
  if (typeof cents !== 'number' || !Number.isInteger(cents) || dollars !== cents / 100) {
    // Dollars of 25.5 with 2550 cents pass. Dollars of 25.504, which the fee route rounds to 2550
    // cents, end here, and so does an amount sent as a string.
    return [400, `The amount of the ${what} is not valid.`]
  }
  if (cents < smallestChargeCents) return [400, 'A card payment is at least $0.50.']
  const amount = policy[`${column}_fee_amount`] ?? 0
  // A percentage is taken of the booked prices: 50% of 2549 is 1274.5, so up to 1275 is allowed.
  // Other types are flat dollars. Without booked services a percentage allows nothing.
  const mostCents = policy[`${column}_fee_type`] === 'percentage' ? (priceCents * amount) / 100 : amount * 100
  // Removes rounding errors, which would turn half a cent into less.
  if (cents > Math.round(Number(mostCents.toFixed(6)))) {
    return [400, `The ${what} is higher than your policy allows.`]
  }
}

/** Callers take the word "charged" in a message for a payment, so no other reply may contain it. */
const chargedReply = (kind: Kind, intentId: string | null | undefined, cents: number | null) => ({
  status: 'success',
  charge: { attempted: true, success: true, status: 'succeeded', paymentStatus: 'succeeded' },
  paymentIntent: { id: intentId, status: 'succeeded' },
  charged: true,
  charged_amount: cents,
  message: `The ${kinds[kind].what} was charged.`,
})

/**
 * `Object.hasOwn` keeps out inherited names such as "toString", which `in` would accept.
 */
const isKind = (kind: unknown): kind is Kind => typeof kind === 'string' && Object.hasOwn(kinds, kind)

/** Charges to the card that a client has on file with her. */
export function chargeRoutes(data: DataService, messages: ClientMessages, cards: Cards, intents: Intents) {
  const { server } = data

  // Finds a payment already made for this kind. A deposit may stand in `deposits` alone, so that
  // table is the second place to look; a deposit that is merely requested doesn't count.
  async function findPaid(kind: Kind, appointmentId: number) {
    const { data: payments } = await server
      .from('payments')
      .select('total_amount, payment_intent_id')
      .match({ appointment_id: appointmentId, type: kind, paid: true })
      .throwOnError()
    if (payments[0] || kind !== 'deposit') return payments[0]
    const { data: old } = await server
      .from('deposits')
      .select('amount')
      .eq('appointment_id', appointmentId)
      .in('status', ['paid', 'completed'])
      .maybeSingle()
      .throwOnError()
    return old && { total_amount: old.amount, payment_intent_id: null }
  }

  type Charge = {
    appointmentId: unknown
    clientId: unknown
    dollars: unknown
    cents: unknown
    seen: SeenVisit
  }

  async function charge(c: Context<CallerEnv>, kind: Kind, asked: Charge) {
    const userId = c.get('userId')
    const appointment = await findAppointment(data, userId, asked.appointmentId)
    // Without a client id, the appointment's own client is taken. Both sides are compared as
    // strings, so "12" matches 12.
    if (!appointment || String(asked.clientId ?? appointment.client_id) !== String(appointment.client_id)) {
      return refuse(c, 404, 'This appointment does not exist.')
    }
    const { appointment_id, client_id } = appointment

    // This comes before the policy is read, so a retry gets its success reply even if the policy
    // has changed since.
    const earlier = await findPaid(kind, appointment_id)
    if (earlier) return c.json(chargedReply(kind, earlier.payment_intent_id, earlier.total_amount))

    const { seen } = asked
    const whyNot = await intents.whyNotDue({ type: kind, appointment_id, seen })
    if (whyNot) return refuse(c, 409, whyNot)
    const terms = await readTerms(server, userId, appointment_id)
    const refusal = refusalOf(kind, terms, asked.dollars, asked.cents)
    if (refusal) return refuse(c, ...refusal)
    const cents = Number(asked.cents)
    // The policy limits the amount without the card fee. Unless `fee_type` is 1, the fee comes on
    // top, also when no preference is stored: 2000 cents become 2000 + 70 + 35 = 2105.
    const chargeCents = cents + (terms.preference?.fee_type === 1 ? 0 : processingFeeCents(cents))

    const { name, what, setting, message } = kinds[kind]
    const { attempted, error } = await cards.charge(userId, client_id, appointment.client.full_name ?? '')
    const intent = {
      user_id: userId,
      type: kind,
      appointment_id,
      client_id,
      name,
      amount: cents,
      total_amount: chargeCents,
      seen,
    }

    const amount = `$${(chargeCents / 100).toFixed(2)}`
    const visit = 'your appointment with {{your_name}} on {{date}} at {{time}}'
    if (!error) {
      // Recorded before the text goes out, so if sending fails, the next try finds the payment
      // instead of charging again. It also ends an open link for the same charge.
      const intentId = await intents.takePaid(intent)
      const body = `Hi {{their_name}}, your ${what} of ${amount} for ${visit} is paid. Thank you!`
      await messages.text(appointment, setting, { type: `${message}_receipt`, body })
      return c.json(chargedReply(kind, intentId, chargeCents))
    }
    const url = await intents.askByLink(new URL(c.req.url).origin, intent)
    const request = {
      type: `${message}_payment_link`,
      subject: `${name} for your appointment`,
      body: `Hi {{their_name}}, please pay the ${what} of ${amount} for ${visit}: ${url}`,
      links: [url],
    }
    const email = await messages.email(appointment, request)
    await messages.text(appointment, setting, request)
    return c.json({
      status: 'payment_required',
      charge: { attempted, success: false, status: 'failed', error },
      paymentLink: { url },
      url,
      message: `The client can pay the ${what} with the link.`,
      email: { sent: email.sent, skipped: !email.sent, error: null },
    })
  }

  const routes = new Hono<CallerEnv>()
  // `totalAmount` is in cents here, while the checkout routes read a field of that name as
  // dollars.
  routes.post('/deposit-payment-link', intents.inTurn, c => {
    const body = c.get('body')
    const { appointmentId, clientId, depositAmount: dollars, totalAmount: cents } = body
    return charge(c, 'deposit', { appointmentId, clientId, dollars, cents, seen: readSeen(body) })
  })

  routes.post('/fee-payment', intents.inTurn, async c => {
    const body = c.get('body')
    const { appointment_id, client_id, amount, charge_type: kind } = body
    if (!isKind(kind) || kind === 'deposit') return refuse(c, 400, 'There is no such fee.')
    // Rounding is needed because 19.99 * 100 falls just short of 1999. Text that isn't a number
    // gives NaN, which `refusalOf` turns down.
    const cents = Math.round(Number(amount) * 100)
    const seen = readSeen(body)
    return charge(c, kind, {
      appointmentId: appointment_id,
      clientId: client_id,
      dollars: amount,
      cents,
      seen,
    })
  })
  return routes
}
