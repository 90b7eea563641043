/*
 * Checks the payment routes over HTTP against a running sandbox and then reads the database to see
 * what was really stored. All tests share one sandbox, but each signs in as a new professional
 * with an account and a deposit policy. `book` makes an appointment, `ask` requests its deposit
 * and `recorded` returns its payments. The later tests open every kind of link for one visit and
 * check which of them survive a change or a payment.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

let sandbox: Sandbox
/**
 * Replaced before each test. `ask` reads it when called, so a test can change the caller by
 * signing in as somebody else.
 */
let maya: Awaited<ReturnType<Sandbox['signIn']>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

/** She asks for half of the price as a deposit, and her clients pay the card fee. */
beforeEach(async context => {
  const { server } = sandbox
  // The id of the test makes the address unique, so the records of one test don't get in the way
  // of another in the shared sandbox.
  maya = await sandbox.signIn(`${context.task.id}@example.com`)
  const user_id = maya.userId
  await server.from('stripe_accounts').insert({ user_id, charges_enabled: true }).throwOnError()
  // The kind and size of the deposit are left to the defaults of the table.
  await server.from('policies').insert({ user_id, deposit_enabled: true }).throwOnError()
})

/** An appointment for $60.00. */
async function book(full_name = 'Ana Ruiz', email: string | null = 'ana@example.com') {
  const { server } = sandbox
  const user_id = maya.userId
  const { data: client } = await server
    .from('client_info')
    .insert({ full_name, email })
    .select()
    .single()
    .throwOnError()
  const { data: appointment } = await server
    .from('appointments')
    .insert({
      user_id,
      client: client.client_id,
      date: '2026-03-14',
      start_time: '10:00',
      end_time: '11:00',
      type: 'Service',
    })
    .select()
    .single()
    .throwOnError()
  const { appointment_id } = appointment
  // Two services make the price a real sum, 45.50 + 14.50, and leave a cheaper visit when one of
  // them is taken away.
  const { data: services } = await server
    .from('services')
    .insert([
      { user_id, name: 'Cut', price: 45.5 },
      { user_id, name: 'Gloss', price: 14.5 },
    ])
    .select()
    .throwOnError()
  await server
    .from('appointment_services')
    .insert(services.map(({ service_id }) => ({ appointment_id, service_id })))
    .throwOnError()
  return appointment_id
}

/**
 * Asks for $30.00, just what the policy allows for $60.00. `body` is spread last, so a test can
 * replace any field.
 */
const ask = async (appointmentId: number, body: Record<string, unknown> = {}) =>
  sandbox.post(
    '/stripe/deposit-payment-link',
    { appointmentId: String(appointmentId), depositAmount: 30, totalAmount: 3000, ...body },
    { authorization: `Bearer ${await maya.token()}` },
  )

/**
 * Reads with the server's client, not with hers, so it still finds the rows after another
 * professional has signed in.
 */
const recorded = async (appointment_id: number) => {
  const { data } = await sandbox.server
    .from('payments')
    .select('type, amount, total_amount, paid, payment_link, deposits(amount, status)')
    .eq('appointment_id', appointment_id)
    .throwOnError()
  return data
}

/**
 * The row of a deposit that was paid with the saved card: 3000 cents plus a fee of 105 + 35. There
 * is no link, since nothing is left to pay.
 */
const charged = {
  type: 'deposit',
  amount: 3000,
  total_amount: 3140,
  paid: true,
  payment_link: null,
  deposits: [{ amount: 3000, status: 'paid' }],
}

test('a deposit is charged once, even if the answer is lost or the button pressed twice', async () => {
  const appointment = await book()
  // Makes the next request to this path fail for the caller, who then can't know whether the
  // deposit was charged.
  await sandbox.post('/sandbox/next', { path: '/stripe/deposit-payment-link', drop: true })
  await expect(ask(appointment)).rejects.toThrow()
  // Both requests are under way before either answer is read.
  const replies = await Promise.all(
    [ask(appointment), ask(appointment)].map(async reply => (await reply).json()),
  )
  expect(replies[0]).toMatchObject({ status: 'success', charge: { success: true }, charged_amount: 3140 })
  // The replies must agree in full, down to the id of the payment, so the second can't come from a
  // charge of its own.
  expect(replies[1]).toEqual(replies[0])
  expect(await recorded(appointment)).toEqual([charged])

  // Here no request has gone before, so the two presses meet while the deposit is still unpaid.
  const another = await book()
  await Promise.all([ask(another), ask(another)])
  expect(await recorded(another)).toEqual([charged])
})

// Each row holds the client's name, which decides what the card does, then the address, the
// expected charge and whether an email goes out. Without an address the email is skipped.
test.each([
  ['Declined Dana', 'dana@example.com', { attempted: true, error: 'Your card was declined.' }, true],
  ['Nocard Nora', null, { attempted: false, error: 'There is no saved card.' }, false],
])('%s gets a link, and a newer one replaces it', async (name, email, charge, sent) => {
  const appointment = await book(name, email)
  // This answer isn't read; the request is there to leave a link that the next one replaces.
  await ask(appointment)
  const text = await (await ask(appointment)).text()
  // The raw text is searched, so the word is caught in a key as well as in a message.
  expect(text).not.toMatch(/charged/i)
  const reply = JSON.parse(text)
  expect(reply).toMatchObject({
    status: 'payment_required',
    charge: { success: false, ...charge },
    email: { sent, skipped: !sent },
  })
  // One row with the newer link shows that the older unpaid payment is gone.
  expect(await recorded(appointment)).toEqual([
    { ...charged, paid: false, payment_link: reply.url, deposits: [{ amount: 3000, status: 'requested' }] },
  ])
  const outbox = await (await fetch(`${sandbox.url}/sandbox/outbox?to=${email}`)).json()
  // The first email listed has to hold the newer link. `slice` leaves out the older one, and gives
  // an empty list for a client who got none.
  expect(outbox.map(({ links }: { links: string[] }) => links[0]).slice(0, 1)).toEqual(
    sent ? [reply.url] : [],
  )
})

test('she bears the card fee herself if she has chosen to', async () => {
  await sandbox.server
    .from('transaction_fee_preferences')
    .insert({ user_id: maya.userId, fee_type: 1 })
    .throwOnError()
  const appointment = await book()
  await ask(appointment)
  // With this preference no fee is added, so both sums stay at 3000.
  expect(await recorded(appointment)).toMatchObject([{ amount: 3000, total_amount: 3000 }])
})

test('nothing is charged that her own records do not allow', async () => {
  const appointment = await book()
  const { server } = sandbox
  const { userId } = maya
  const status = async (body?: Record<string, unknown>) => (await ask(appointment, body)).status

  // One cent above half of the price. The next request names $3 but 3000 cents, which contradict
  // each other.
  expect(await status({ depositAmount: 30.01, totalAmount: 3001 })).toBe(400)
  expect(await status({ depositAmount: 3 })).toBe(400)
  // Here dollars and cents agree, but 1000.5 isn't a whole number of cents. The 49 cents after it
  // are valid in form and one short of the smallest charge.
  expect(await status({ depositAmount: 10.005, totalAmount: 1000.5 })).toBe(400)
  expect(await status({ depositAmount: 0.49, totalAmount: 49 })).toBe(400)
  // The appointment exists, but its client is another one.
  expect(await status({ clientId: 999_999 })).toBe(404)
  expect(await status({ appointmentId: 'x' })).toBe(404)

  // These steps build on each other: the policy stays off while the account gets worse. The 409
  // and the message about the missing account therefore also show that the account is checked
  // before the policy.
  await server.from('policies').update({ deposit_enabled: false }).eq('user_id', userId).throwOnError()
  expect(await status()).toBe(400)
  await server.from('stripe_accounts').update({ charges_enabled: false }).eq('user_id', userId).throwOnError()
  expect(await status()).toBe(409)
  await server.from('stripe_accounts').delete().eq('user_id', userId).throwOnError()
  expect(await (await ask(appointment)).json()).toMatchObject({
    message: 'No Stripe account found. Please connect a Stripe account.',
  })

  // From here on `ask` sends the token of a professional who doesn't own the appointment.
  maya = await sandbox.signIn('another@example.com')
  expect(await status()).toBe(404)
  // None of the refused requests has left a payment behind.
  expect(await recorded(appointment)).toEqual([])
})

// Each row holds the type of the fee, the switch in the policy that allows it and the name that
// the payment gets.
test.each([
  ['no-show', { noshow_enabled: true }, 'No-show fee'],
  ['late-cancellation', { cancellation_enabled: true }, 'Late cancellation fee'],
])(
  'a %s fee follows its own policy, is charged once and changes no appointment',
  async (type, policy, name) => {
    const { server } = sandbox
    const appointment_id = await book()
    const charge = async (body = {}) =>
      sandbox.post(
        '/stripe/fee-payment',
        { appointment_id: String(appointment_id), amount: 30, charge_type: type, ...body },
        { authorization: `Bearer ${await maya.token()}` },
      )
    // The deposit policy is on, but the switch for this fee isn't yet, so the same request fails
    // now and works later.
    expect((await charge()).status).toBe(400)
    await server.from('policies').update(policy).eq('user_id', maya.userId).throwOnError()
    // One cent too much, and then a type that this route doesn't take.
    expect((await charge({ amount: 30.01 })).status).toBe(400)
    expect((await charge({ charge_type: 'deposit' })).status).toBe(400)

    // The first answer is lost again, and the repeated request has to end with a single payment.
    await sandbox.post('/sandbox/next', { path: '/stripe/fee-payment', drop: true })
    await expect(charge()).rejects.toThrow()
    expect(await (await charge()).json()).toMatchObject({ charge: { success: true }, charged_amount: 3140 })
    const { data } = await server
      .from('payments')
      .select('type, name, amount, paid, appointment:appointments(status)')
      .eq('appointment_id', appointment_id)
      .throwOnError()
    // The status is still active: charging for a no-show doesn't mark the visit as one.
    expect(data).toEqual([{ type, name, amount: 3000, paid: true, appointment: { status: 'active' } }])
  },
)

/** Asks a client whose card is declined for everything that a visit can be paid with, and opens one card sheet. */
async function askForAll(appointment_id: number) {
  const { server } = sandbox
  const policy = { noshow_enabled: true, cancellation_enabled: true }
  await server.from('policies').update(policy).eq('user_id', maya.userId).throwOnError()
  const headers = { authorization: `Bearer ${await maya.token()}` }
  const post = async (path: string, body: object) =>
    (await sandbox.post(`/stripe/${path}`, { appointment_id, ...body }, headers)).json()
  // The requests run one after the other, as each is awaited in turn. The keys are the names that
  // the tests below use for what is still open.
  const links = {
    deposit: (await (await ask(appointment_id)).json()).url,
    'no-show': (await post('fee-payment', { amount: 30, charge_type: 'no-show' })).url,
    'late-cancellation': (await post('fee-payment', { amount: 30, charge_type: 'late-cancellation' })).url,
    link: (await post('payment-link', { totalAmount: 60 })).url,
  }
  // A sheet has no link to open, so the tests follow it by the status that its address reports.
  const { paymentIntent } = await post('payment-sheet', { totalAmount: 60 })
  return { links, sheet: `${sandbox.url}/sim/stripe/intent?client_secret=${paymentIntent}` }
}

// Each row names a change, makes it and lists what may still be paid afterwards. The list follows
// the order of `links` with the sheet last, because it is compared in order.
test.each<[string, (id: number) => PromiseLike<unknown>, string[]]>([
  ['paid in cash', id => update(id, { paid: true }), []],
  ['cancelled', id => update(id, { status: 'cancelled' }), ['late-cancellation']],
  ['missed', id => update(id, { status: 'no-show' }), ['no-show']],
  [
    'missed, but takes place after all',
    async id => {
      // The first change leaves only the no-show fee open and the second ends that too. What has
      // ended doesn't come back when the visit is active again.
      await update(id, { status: 'no-show' })
      await update(id, { status: 'active' })
    },
    [],
  ],
  ['moved', id => update(id, { start_time: '12:00', end_time: '13:00' }), ['deposit', 'link', 'sheet']],
  ['deleted', id => sandbox.server.from('appointments').delete().eq('appointment_id', id).throwOnError(), []],
  ['extended', id => addOn(id), ['deposit', 'no-show', 'late-cancellation']],
  ['changed to something cheaper', id => bookOnlyGloss(id), ['no-show', 'late-cancellation']],
])('when a visit is %s, links and sheets for anything else end', async (_, change, due) => {
  // With a declined card nothing is paid on the way, so each request ends in a link.
  const id = await book('Dana Declined')
  const { links, sheet } = await askForAll(id)
  // An add-on of $15.00 raises the price to $75.00, so the link and the sheet for $60.00 no longer
  // fit, while the deposit stays within its limit. With only the gloss left, half of $14.50 is
  // $7.25, and the $30.00 deposit is too high as well.
  await change(id)
  const open = []
  // A page that can still be paid answers with 200; one that has ended doesn't.
  for (const [kind, url] of Object.entries(links)) if ((await fetch(url)).status === 200) open.push(kind)
  if ((await (await fetch(sheet)).json()).status === 'open') open.push('sheet')
  expect(open).toEqual(due)
  // The link for the full price is stored under the type "appointment".
  const types = (await recorded(id)).map(({ type }) => (type === 'appointment' ? 'link' : type))
  // Payments that have ended must be gone from the table, not just closed. The sheet is left out
  // because it has no row there, and both sides are sorted because the query promises no order.
  expect(types.sort()).toEqual(due.filter(kind => kind !== 'sheet').sort())
})

/**
 * The table above can use this and the next helpers before they are defined, since it only wraps
 * them in functions that run later.
 */
const update = (id: number, values: object) =>
  sandbox.server.from('appointments').update(values).eq('appointment_id', id).throwOnError()

const addOn = (appointment_id: number) =>
  sandbox.server
    .from('appointment_add_ons')
    .insert({ appointment_id, add_on_id: crypto.randomUUID(), price_cents: 1500 })
    .throwOnError()

async function bookOnlyGloss(id: number) {
  // Asks with her own client: other tests have booked a gloss in the same sandbox, and the
  // server's client would find theirs too.
  const { data } = await maya.client.from('services').select('service_id').eq('name', 'Gloss').throwOnError()
  const changes = { p_appointment_id: id, p_service_ids: data.map(({ service_id }) => service_id) }
  await maya.client.rpc('change_booking', changes).throwOnError()
}

/**
 * Sends the form of the payment page with a card that isn't among the refused ones, and returns
 * only the status.
 */
const pay = async (url: string) =>
  (await fetch(url, { method: 'POST', body: new URLSearchParams({ card: '4242424242424242' }) })).status

test('a paid fee ends whatever else a visit can be paid with', async () => {
  const id = await book('Dana Declined')
  const { links } = await askForAll(id)
  expect(await pay(links['no-show'])).toBe(200)
  // The other links must answer that they are gone, and not take a second payment for the same
  // visit.
  for (const kind of ['late-cancellation', 'deposit', 'link'] as const)
    expect(await pay(links[kind])).toBe(410)
  // The match also compares the length, so the unpaid payments must have been deleted.
  expect(await recorded(id)).toMatchObject([{ type: 'no-show', paid: true }])
})

test('a paid deposit ends whatever asks for the full price', async () => {
  const id = await book('Dana Declined')
  const { links, sheet } = await askForAll(id)
  expect(await pay(links.deposit)).toBe(200)
  expect(await pay(links.link)).toBe(410)
  expect(await (await fetch(sheet)).json()).toMatchObject({ status: 'void' })
  // Unpaid fees may still have rows after a deposit, so only what is paid is compared.
  const paid = (await recorded(id)).filter(({ paid }) => paid)
  expect(paid).toMatchObject([{ type: 'deposit' }])
})

// Each row holds a route, what her app showed her last and the reason she gets. The visit is on
// March 14 at 10:00, so the first two rows are out of date by a day and by an hour.
test.each([
  ['fee-payment', { date: '2026-03-13' }, 'This appointment was moved to March 14 at 10:00 AM.'],
  ['fee-payment', { start_time: '09:00:00' }, 'This appointment was moved to March 14 at 10:00 AM.'],
  ['payment-sheet', { appointment: { received: 0 } }, 'The client has paid a part of this in the meantime.'],
])('%s charges nothing if she last saw %j', async (path, seen, message) => {
  const id = await book()
  // The saved card works and pays the deposit, so the last row's claim that nothing has been
  // received is out of date.
  await ask(id)
  const policy = { noshow_enabled: true }
  await sandbox.server.from('policies').update(policy).eq('user_id', maya.userId).throwOnError()
  // One body serves both routes: the fee takes `amount` and `charge_type`, the sheet
  // `totalAmount`.
  const body = { appointment_id: id, amount: 30, charge_type: 'no-show', totalAmount: 60, ...seen }
  const answer = await sandbox.post(`/stripe/${path}`, body, {
    authorization: `Bearer ${await maya.token()}`,
  })
  expect([answer.status, (await answer.json()).message]).toEqual([409, message])
  // Only the deposit from before is there, so the refused request has added nothing.
  expect(await recorded(id)).toEqual([charged])
})
