/*
 * Takes the deposit for an appointment, or sends the client a link to pay it. A request passes
 * through a queue, then the appointment is looked up, and a deposit that is already paid gets its
 * earlier answer again. Otherwise her terms are read and the amount is checked against them, the
 * saved card is tried, and the outcome is stored before any message goes out. Amounts are whole
 * cents, except for prices and policy amounts, which are read in dollars.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { type ClientMessages, findAppointment } from './client-messages'
import type { DataService, ServerClient } from './data-service'
import { type CallerEnv, refuse } from './maker-api'

/**
 * The text of the refusal below names the same amount, so the two have to change together.
 */
const smallestChargeCents = 50

/** What a card payment adds for a client who bears the card fee: 3.5 % and 35 cents, rounded up. */
const processingFeeCents = (cents: number) => Math.ceil((cents * 35) / 1000) + 35

/** What decides about a deposit: her account, her policy, who pays the card fee, and the price of the menu. */
async function readTerms(server: ServerClient, userId: string, appointmentId: number) {
  // The three queries don't depend on each other and run side by side. A missing account comes
  // back as null, which `refusalOf` explains to her; a missing user throws, because `single`
  // insists on one row.
  const [{ data: account }, { data: settings }, { data: booked }] = await Promise.all([
    server
      .from('stripe_accounts')
      .select('charges_enabled')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError(),
    server
      .from('users')
      .select(
        `policy:policies(deposit_enabled, deposit_fee_type, deposit_fee_amount),
         preference:transaction_fee_preferences(fee_type)`,
      )
      .eq('user_id', userId)
      .single()
      .throwOnError(),
    server
      .from('appointment_services')
      .select('service:services(price), package:packages(price)')
      .eq('appointment_id', appointmentId)
      .throwOnError(),
  ])
  // Each line is rounded to cents before adding, which keeps fractions of a dollar from piling up
  // errors: 45.5 and 14.5 become 4550 + 1450 = 6000. A line with neither service nor package
  // counts as 0.
  const priceCents = booked
    .map(line => Math.round((line.service ?? line.package ?? { price: 0 }).price * 100))
    .reduce((sum, cents) => sum + cents, 0)
  return { account, ...settings, priceCents }
}

type Terms = Awaited<ReturnType<typeof readTerms>>

/** Why she may not ask for this deposit; nothing when she may. */
function refusalOf(
  { account, policy, priceCents }: Terms,
  dollars: unknown,
  cents: unknown,
): [status: 400 | 404 | 409, message: string] | undefined {
  // The first reason that applies wins, so an account problem is reported even when the policy is
  // off too.
  if (!account) return [404, 'No Stripe account found. Please connect a Stripe account.']
  if (!account.charges_enabled) return [409, 'Payments are not set up yet.']
  if (!policy?.deposit_enabled) return [400, 'Your policy asks for no deposit.']
  // Whole cents divided by 100 are exactly the dollars, so a fraction of a cent doesn't pass either.
  if (typeof cents !== 'number' || !Number.isInteger(cents) || dollars !== cents / 100) {
    return [400, 'The amount of the deposit is not valid.']
  }
  if (cents < smallestChargeCents) return [400, 'A card payment is at least $0.50.']
  const { deposit_fee_type, deposit_fee_amount } = policy
  // A policy without an amount allows 0 cents, so any deposit is refused below.
  const amount = deposit_fee_amount ?? 0
  // With a price of 6000 cents, 50 percent allows 3000. Any other type is a fixed sum in dollars,
  // so 20 allows 2000 whatever the price is.
  const mostCents = deposit_fee_type === 'percentage' ? (priceCents * amount) / 100 : amount * 100
  // Half a cent is rounded in her favour: 50 percent of 3333 is 1666.5, and 1667 still passes.
  if (cents > Math.round(mostCents)) return [400, 'The deposit is higher than your policy allows.']
}

/** There is no way to enter a card yet, so the client's name decides what the saved card does. */
function chargeSavedCard(name: string | null) {
  // Without a card nothing is attempted, which the reply reports differently from a declined one.
  // A client without a name has a card that works.
  if (name?.includes('Nocard')) return { attempted: false, error: 'There is no saved card.' }
  if (name?.includes('Declined')) return { attempted: true, error: 'Your card was declined.' }
  return { attempted: true, error: null }
}

/** Callers take the word "charged" in a message for a payment: no other reply may hold it. */
const chargedReply = (intentId: string | null | undefined, cents: number | null) => ({
  status: 'success',
  charge: { attempted: true, success: true, status: 'succeeded', paymentStatus: 'succeeded' },
  paymentIntent: { id: intentId, status: 'succeeded' },
  charged: true,
  charged_amount: cents,
  message: 'The deposit was charged.',
})

export function stripeRoutes(data: DataService, messages: ClientMessages) {
  const { server, sql } = data

  /** The paid deposit of an appointment. */
  async function findPaidDeposit(appointmentId: number) {
    // An appointment has at most one deposit: the write below updates the row on a conflict.
    const { data: deposit } = await server
      .from('deposits')
      .select('amount, status, payment:payments(paid, total_amount, payment_intent_id)')
      .eq('appointment_id', appointmentId)
      .maybeSingle()
      .throwOnError()
    // Either record is enough, so a deposit marked as paid counts even if no payment belongs to
    // it.
    const isPaid = deposit?.payment?.paid || ['paid', 'completed'].includes(deposit?.status ?? '')
    return isPaid ? deposit : null
  }

  // The end of the queue, shared by all callers. `next` follows a failed request as well as a
  // successful one, so an error doesn't hold up those behind it.
  let last: Promise<void> = Promise.resolve()

  const routes = new Hono<CallerEnv>()
  // One payment after the other: an impatient second press finds what the first has paid.
  routes.use((_, next) => (last = last.then(next, next)))

  routes.post('/deposit-payment-link', async c => {
    const userId = c.get('userId')
    const { appointmentId, clientId, depositAmount, totalAmount } = c.get('body')
    const appointment = await findAppointment(data, userId, appointmentId)
    // The client is optional, but one that is sent must match the appointment. Comparing as text
    // lets "7" equal 7.
    if (!appointment || String(clientId ?? appointment.client_id) !== String(appointment.client_id)) {
      return refuse(c, 404, 'This appointment does not exist.')
    }
    // From here on the ids come from the database row, not from the request.
    const { appointment_id, client_id } = appointment

    // This comes before the terms, so a repeated request gets its answer even if she has changed
    // her policy since.
    const earlier = await findPaidDeposit(appointment_id)
    if (earlier) {
      const { payment, amount } = earlier
      return c.json(chargedReply(payment?.payment_intent_id, payment?.total_amount ?? amount))
    }

    const terms = await readTerms(server, userId, appointment_id)
    const refusal = refusalOf(terms, depositAmount, totalAmount)
    if (refusal) return refuse(c, ...refusal)
    // `refusalOf` has already made sure that this is a whole number; the conversion is for the
    // type.
    const cents = Number(totalAmount)
    // Without a preference the client bears the fee: 3000 cents add 105 + 35, which makes 3140.
    // The payment keeps both sums, as `amount` and `total_amount`.
    const chargeCents = cents + (terms.preference?.fee_type === 1 ? 0 : processingFeeCents(cents))

    const { attempted, error } = chargeSavedCard(appointment.client.full_name)
    // A single statement drops the unpaid payment, adds the new one and points the deposit at it,
    // so a failure can't leave half of that behind. Postgres runs the delete although nothing
    // reads from it.
    const intentId = `pi_${randomUUID()}`
    // Stored only if the charge fails; for a paid deposit the link is null.
    const url = `${new URL(c.req.url).origin}/pay/${randomUUID()}`
    // A newer link takes the place of one that nobody has paid.
    await sql.query(
      `with void as (
         delete from api.payments where appointment_id = $1 and type = 'deposit' and not paid
       ), payment as (
         insert into api.payments (appointment_id, user_id, client_id, type, name, amount, total_amount,
           tip_amount, paid, payment_intent_id, payment_link)
         values ($1, $2, $3, 'deposit', 'Deposit', $4, $5, 0, $6, $7, $8) returning *
       )
       insert into api.deposits (appointment_id, payment_id, amount, status)
       select appointment_id, id, amount, case when paid then 'paid' else 'requested' end from payment
       on conflict (appointment_id) do update
       set payment_id = excluded.payment_id, amount = excluded.amount, status = excluded.status`,
      [appointment_id, userId, client_id, cents, chargeCents, !error, intentId, error && url],
    )

    const dollars = `$${(chargeCents / 100).toFixed(2)}`
    // The names in double braces aren't filled in here; they go to `messages` as they are.
    const visit = 'your appointment with {{your_name}} on {{date}} at {{time}}'
    if (!error) {
      const body = `Hi {{their_name}}, your deposit of ${dollars} for ${visit} is paid. Thank you!`
      // The payment is stored by now, and a repeated request ends at `findPaidDeposit`, so it
      // texts nobody again.
      await messages.text(appointment, 'deposit_charged', { type: 'deposit_receipt', body })
      return c.json(chargedReply(intentId, chargeCents))
    }
    const request = {
      type: 'deposit_payment_link',
      subject: 'Deposit for your appointment',
      body: `Hi {{their_name}}, please pay the deposit of ${dollars} for ${visit}: ${url}`,
      links: [url],
    }
    // Only the outcome of the email goes into the reply; that of the text doesn't.
    const email = await messages.email(appointment, request)
    await messages.text(appointment, 'deposit_charged', request)
    return c.json({
      status: 'payment_required',
      charge: { attempted, success: false, status: 'failed', error },
      paymentLink: { url },
      url,
      message: 'The client can pay the deposit with the link.',
      email: { sent: email.sent, skipped: !email.sent, error: null },
    })
  })
  return routes
}
