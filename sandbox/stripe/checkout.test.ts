/*
 * Runs payments from request to stored rows against one running sandbox. A test asks for money
 * with `call`, pays with `confirm` as the payment sheet does or with `payLink` as the client's
 * page does, and then compares the rows that `recorded` reads. The sandbox is shared by all tests,
 * but each gets its own professional and appointment in `maya` and `appointment_id`. The helpers
 * read these variables when they are called, so the tests have to run one after the other.
 */
import { once } from 'node:events'
import { request } from 'node:http'
import { setTimeout } from 'node:timers/promises'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

let sandbox: Sandbox
let maya: Awaited<ReturnType<Sandbox['signIn']>>
let appointment_id: number

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

// The task id differs for each test and each row of a `test.each`, so everyone signs in as a new
// user and the queries by `user_id` find no rows of other tests.
beforeEach(async context => {
  const { server } = sandbox
  maya = await sandbox.signIn(`${context.task.id}@example.com`)
  const user_id = maya.userId
  // Without this row the checkout routes answer 404, and with `charges_enabled` false they answer
  // 409.
  await server.from('stripe_accounts').insert({ user_id, charges_enabled: true }).throwOnError()
  const { data: client } = await server
    .from('client_info')
    .insert({ full_name: 'Ana Ruiz' })
    .select()
    .single()
    .throwOnError()
  const visit = { date: '2026-03-14', start_time: '10:00', end_time: '11:00', type: 'Service' }
  const { data } = await server
    .from('appointments')
    .insert({ user_id, client: client.client_id, ...visit })
    .select()
    .single()
    .throwOnError()
  appointment_id = data.appointment_id
})

/**
 * Posts as the professional, with a token asked for on each call.
 */
const call = async (path: string, body: Record<string, unknown>) => {
  const answer = await sandbox.post(`/stripe/${path}`, body, {
    authorization: `Bearer ${await maya.token()}`,
  })
  return { status: answer.status, ...(await answer.json()) }
}

const confirm = async (client_secret: string, card = '4242 4242 4242 4242') => {
  const answer = await sandbox.post('/sim/stripe/confirm', { client_secret, card })
  // The body is spread last, so its own `status` replaces the HTTP code. That is why a payment
  // shows "succeeded" here, while a refusal shows 402 or 409.
  return { status: answer.status, ...(await answer.json()) }
}

/**
 * Sends the form without signing in, as a client would. The HTTP code tells the result: 200 for
 * paid, 402 for a declined card, 410 for a link that has ended.
 */
const payLink = async (url: string, card = '4242 4242 4242 4242') =>
  (await fetch(url, { method: 'POST', body: new URLSearchParams({ card }) })).status

/** Adds a client to her book. */
async function addClient(full_name: string) {
  const { server } = sandbox
  const { data } = await server.from('client_info').insert({ full_name }).select().single().throwOnError()
  const client = data.client_id
  // `findClient` in the checkout routes looks for this row; without it, a quick payment for the
  // client is answered with 404.
  await server.from('client_beautician').insert({ client, user_id: maya.userId }).throwOnError()
  return client
}

/**
 * Amounts are in cents. The query sets no order, so a test with differing rows has to sort them.
 */
const recorded = async () => {
  const { data } = await sandbox.server
    .from('payments')
    .select('type, amount, tip_amount, total_amount, paid')
    .eq('user_id', maya.userId)
    .throwOnError()
  return data
}

const isPaid = async () => {
  const { data } = await sandbox.server
    .from('appointments')
    .select('paid')
    .eq('appointment_id', appointment_id)
    .single()
    .throwOnError()
  return data.paid
}

// The sheet asks for 26.23 plus a tip of 5.25, which is 31.48, and the link for 26.23 without a
// tip. Making the link leaves the sheet open, so both can be tried.
test('a visit is paid once, in the sheet or by link, whichever comes first', async () => {
  const visit = { appointment_id: String(appointment_id) }
  const sheet = await call('payment-sheet', {
    ...visit,
    totalAmount: 31.48,
    baseAmount: 26.23,
    tipAmount: 5.25,
  })
  const link = await call('payment-link', { appointment: { id: String(appointment_id) }, totalAmount: 26.23 })
  expect(await confirm(sheet.paymentIntent, '4000 0000 0000 0002')).toMatchObject({
    status: 402,
    message: 'Your card was declined.',
  })
  // A declined card settles nothing, so the same secret can be confirmed again below.
  expect(await isPaid()).toBe(false)

  await sandbox.post('/sandbox/next', { path: '/sim/stripe/confirm', drop: true })
  // The caller gets no answer to this confirm and can't know whether money moved. The retry has to
  // report success either way, and the rows below must show one payment.
  await expect(confirm(sheet.paymentIntent)).rejects.toThrow()
  expect(await confirm(sheet.paymentIntent)).toMatchObject({ status: 'succeeded' })
  expect(await payLink(link.url)).toBe(410)
  expect(await isPaid()).toBe(true)
  // The link had an unpaid row of its own. Paying by sheet deletes it, so one row is left.
  expect(await recorded()).toEqual([
    { type: 'appointment', amount: 2623, tip_amount: 525, total_amount: 3148, paid: true },
  ])
  expect(await call('payment-sheet', { ...visit, totalAmount: 20 })).toMatchObject({
    status: 409,
    message: 'This appointment has already been paid.',
  })
})

// The link is pressed again after it was paid and still answers 200, because confirming a paid
// intent reports "paid" without settling it a second time.
test('a paid link makes the sheet void and reaches her as a notification', async () => {
  const visit = { appointment_id: String(appointment_id), totalAmount: 20 }
  const { paymentIntent } = await call('payment-sheet', visit)
  const { url } = await call('payment-link', visit)
  expect(await payLink(url, '4000 0000 0000 9995')).toBe(402)
  expect(await payLink(url)).toBe(200)
  expect(await payLink(url)).toBe(200)
  expect((await confirm(paymentIntent)).status).toBe(409)
  expect(await recorded()).toHaveLength(1)
  const { data: news } = await sandbox.server
    .from('user_notifications')
    .select('data')
    .eq('user_id', maya.userId)
    .throwOnError()
  // `toMatchObject` also compares the length of an array, so the second press must not have added
  // another notification.
  expect(news).toMatchObject([{ data: { event: 'payment_link_succeeded' } }])
})

// The request promises 100 bytes and sends none. `inTurn` reads a body in full before it joins the
// queue, so such a sender waits outside it.
test('somebody who sends slowly holds up nobody', async () => {
  const { paymentIntent } = await call('payment-sheet', { appointment_id, totalAmount: 20 })
  const slow = request(`${sandbox.url}/sim/stripe/confirm`, {
    method: 'POST',
    headers: { 'content-length': 100 },
  })
  // Destroying the unfinished request emits an error, which would be thrown as uncaught if nobody
  // listened.
  slow.on('error', () => {})
  // Node otherwise holds the headers back until the first write or the end of the request.
  slow.flushHeaders()
  await once(slow, 'socket')
  // Having a socket doesn't mean the server has seen the request yet; the pause gives the headers
  // time to arrive.
  await setTimeout(100)
  expect(await confirm(paymentIntent)).toMatchObject({ status: 'succeeded' })
  slow.destroy()
})

// The status is changed in the table after the link was made, so the link has to find out when it
// is used. Its unpaid row must disappear too.
test('a visit that she has cancelled can no longer be paid', async () => {
  const { url } = await call('payment-link', { appointment_id: String(appointment_id), totalAmount: 20 })
  await sandbox.server
    .from('appointments')
    .update({ status: 'cancelled' })
    .eq('appointment_id', appointment_id)
    .throwOnError()
  expect(await payLink(url)).toBe(410)
  expect(await recorded()).toEqual([])
})

// Both sheets carry the same `request_id`, so the second voids the first. Once it is paid, that id
// is refused for a link as well.
test('one quick payment is taken once, however often it is tried', async () => {
  const walkIn = { totalAmount: 10.7, feeAmount: 0.7, request_id: 'request_1' }
  const first = await call('direct-payment-sheet', walkIn)
  const second = await call('direct-payment-sheet', walkIn)
  expect((await confirm(first.paymentIntent)).status).toBe(409)
  expect((await confirm(second.paymentIntent)).status).toBe('succeeded')
  expect(await call('direct-payment-link', walkIn)).toMatchObject({ status: 409 })
  expect(await recorded()).toMatchObject([{ type: 'quick-pay', total_amount: 1070, paid: true }])
})

// Asking for the same again returns the same address. With 25 instead of 20 dollars there is a new
// link, and the old one answers 410.
test('the client keeps one link until something else is asked for', async () => {
  const visit = { appointment_id: String(appointment_id), totalAmount: 20 }
  const walkIn = { totalAmount: 10, request_id: 'request_1' }
  for (const [path, asked] of [
    ['payment-link', visit],
    ['direct-payment-link', walkIn],
  ] as const) {
    const { url } = await call(path, asked)
    expect(await call(path, asked)).toMatchObject({ url })
    const other = await call(path, { ...asked, totalAmount: 25 })
    expect(await payLink(url)).toBe(410)
    expect(await payLink(other.url)).toBe(200)
  }
  expect(await recorded()).toMatchObject([{ total_amount: 2500 }, { total_amount: 2500 }])
})

// Ana's card payment is 12 dollars including a tip of 2, so it is matched as 10. It ends `texted`,
// which has the same client, amount and name apart from capitals. The others differ in one point
// each: `lastVisit` in age, `oil` in name, `dearer` in amount and `others` in client.
test('a quick payment by card ends the link that the client has for the same, and no other', async () => {
  const [ana, ben] = [await addClient('Ana Ruiz'), await addClient('Ben Ode')]
  const ask = (client_id: number, totalAmount: number, request_id: string, paymentName = 'Fringe trim') =>
    call('direct-payment-link', { client_id, totalAmount, request_id, paymentName })
  const lastVisit = await ask(ana, 10, 'form_0')
  // 25 hours put `lastVisit` beyond the one day within which a link counts as the same payment.
  // The other links must be made after this step.
  await sandbox.post('/sandbox/clock', { advance_minutes: 25 * 60 })
  const oil = await ask(ana, 10, 'form_6', 'Oil')
  const texted = await ask(ana, 10, 'form_1', 'fringe trim')
  const dearer = await ask(ana, 12, 'form_2')
  const others = await ask(ben, 10, 'form_3')

  const charge = { client_id: ana, paymentName: 'Fringe trim', request_id: 'form_4' }
  const card = { ...charge, totalAmount: 12, baseAmount: 10, tipAmount: 2 }
  await call('direct-payment-sheet', { ...card, request_id: 'form_1' })
  const { paymentIntent } = await call('direct-payment-sheet', card)
  // So far, she has only looked at the card sheets of both forms.
  expect((await fetch(texted.url)).status).toBe(200)
  await confirm(paymentIntent)
  // The paid sheet came from `form_4` and the link from `form_1`, so client, name and amount have
  // made the match, not the request id.
  expect(await payLink(texted.url)).toBe(410)

  // Two links over the same amount may be meant as two payments.
  const again = await ask(ana, 12, 'form_5')
  for (const { url } of [lastVisit, oil, dearer, others, again]) expect(await payLink(url)).toBe(200)
  // Four payments of 1000 are the card, `lastVisit`, `oil` and `others`; the two of 1200 are
  // `dearer` and `again`. The default sort compares text, which works here because all have four
  // digits.
  expect((await recorded()).map(({ amount }) => amount).sort()).toEqual([1000, 1000, 1000, 1000, 1200, 1200])
})

const quickSheet = 'direct-payment-sheet'
const quickLink = 'direct-payment-link'
/**
 * `visit` and `client` stand in for ids that exist only once a test runs; `ask` replaces them.
 */
const forVisit = (totalAmount: number) => ({ visit: true, totalAmount })
const forAna = (totalAmount: number, request_id: string) => ({ client: 'Ana', totalAmount, request_id })

// Each row gives a new request and the open ones that it must end. "Ana by sheet" is 14 dollars
// with a tip of 2, so a new form over 12 ends it, while one over 13 ends nothing. Under its own
// request id "b", 13 ends it too.
test.each<[string, path: string, asked: Record<string, unknown>, ended: string[]]>([
  ['a sheet for the visit', 'payment-sheet', forVisit(20), ['visit by sheet']],
  ['a reader for the visit', 'tap-to-pay', forVisit(20), ['visit by sheet']],
  ['another link for the visit', 'payment-link', forVisit(25), ['visit by link']],
  ['a sheet after a restart', quickSheet, forAna(12, 'new'), ['Ana by sheet']],
  ['a sheet over another amount', quickSheet, forAna(13, 'new'), []],
  ['the same form, corrected', quickSheet, forAna(13, 'b'), ['Ana by sheet']],
  ['a link after a restart', quickLink, forAna(12, 'new'), ['Ana by sheet']],
  ['the same link, corrected', quickLink, forAna(13, 'a'), ['Ana by link']],
  ['a second test payment', 'tap-to-pay', { client_id: 'test-client', totalAmount: 12 }, ['by reader']],
  ['texts for herself', 'reload-balance', { amount: 12 }, ['texts']],
])('%s ends only what asks for the same money, and that takes none', async (_, path, asked, ended) => {
  const clients: Record<string, number> = {
    Ana: await addClient('Ana Ruiz'),
    Ben: await addClient('Ben Ode'),
  }
  const ask = (to: string, { visit, client, ...body }: Record<string, unknown>) =>
    call(to, {
      ...(visit === true && { appointment_id: String(appointment_id) }),
      ...(typeof client === 'string' && { client_id: clients[client] }),
      ...body,
    })
  // Order matters: a link for Ana made after her sheet would end that sheet, since both ask for 12
  // without the tip. In this order all seven are open at once.
  const open = {
    'visit by link': await ask('payment-link', forVisit(20)),
    'visit by sheet': await ask('payment-sheet', forVisit(20)),
    'Ana by link': await ask(quickLink, forAna(12, 'a')),
    'Ana by sheet': await ask(quickSheet, { ...forAna(14, 'b'), baseAmount: 12, tipAmount: 2 }),
    'Ben by sheet': await ask(quickSheet, { ...forAna(12, 'c'), client: 'Ben' }),
    'by reader': await ask('tap-to-pay', { client_id: 'test-client', totalAmount: 12 }),
    texts: await ask('reload-balance', { amount: 12 }),
  }
  expect((await ask(path, asked)).status).toBe(200)

  // Looks without paying. Links are recognised by `url`; a sheet returns its secret as
  // `paymentIntent` and the reader as `client_secret`.
  const isOpen = async ({ url, paymentIntent, client_secret }: Record<string, string>) => {
    if (url) return (await fetch(url)).ok
    const secret = encodeURIComponent(paymentIntent ?? client_secret ?? '')
    const intent = await fetch(`${maya.apiUrl}/sim/stripe/intent?client_secret=${secret}`)
    return (await intent.json()).status === 'open'
  }
  const closed: string[] = []
  const openLinks: string[] = []
  for (const [name, payment] of Object.entries(open)) {
    const { url, paymentIntent, client_secret } = payment
    if (await isOpen(payment)) {
      if (url) openLinks.push(url)
      continue
    }
    // Names are collected in the order of `open`, so `ended` must list them in that order. What
    // looks closed must also refuse a good card.
    closed.push(name)
    if (url) expect(await payLink(url)).toBe(410)
    else expect((await confirm(paymentIntent ?? client_secret)).status).toBe(409)
  }
  expect(closed).toEqual(ended)

  const { data: rows } = await sandbox.server
    .from('payments')
    .select('paid, payment_link')
    .eq('user_id', maya.userId)
    .throwOnError()
  expect(rows.filter(({ paid }) => paid)).toEqual([])
  // Links that are still open keep their unpaid rows. There may be one more row, for a link that
  // the tested request has just made.
  expect(rows.map(row => row.payment_link)).toEqual(expect.arrayContaining(openLinks))
})

// The amounts sit just past the limits: 0.49 is below 50 cents, 10.005 has a fraction of a cent,
// 20 + 5 isn't 30, and 1,000,000 dollars is one cent above the maximum.
test.each([
  ['payment-sheet', { totalAmount: 0.49 }, 400],
  ['payment-sheet', { totalAmount: 10.005 }, 400],
  ['payment-sheet', { totalAmount: 30, baseAmount: 20, tipAmount: 5 }, 400],
  ['payment-sheet', { totalAmount: 30, appointment_id: '999999' }, 404],
  ['direct-payment-sheet', { totalAmount: 30, client_id: 999_999 }, 404],
  ['direct-payment-sheet', { totalAmount: 30, client_id: 99_999_999_999 }, 400],
  ['direct-payment-sheet', { totalAmount: 1_000_000 }, 400],
  ['reload-balance', { amount: 501 }, 400],
  ['reload-balance', { amount: 10.5 }, 400],
])('%s refuses %j', async (path, body, status) => {
  // A row's own `appointment_id` replaces the default one. The quick payment and top-up routes
  // don't read it.
  expect((await call(path, { appointment_id: String(appointment_id), ...body })).status).toBe(status)
})

// The second request voids the first, and the repeated confirm finds the top-up already paid, so
// 25 dollars are added once. A top-up goes to the balance and leaves no row in `payments`.
test('a top-up buys texts, and an earlier try that comes in late takes no money', async () => {
  const earlier = await call('reload-balance', { amount: 25 })
  const { paymentIntent } = await call('reload-balance', { amount: 25 })
  await confirm(earlier.paymentIntent)
  await confirm(paymentIntent)
  await confirm(paymentIntent)
  const { data } = await sandbox.server
    .from('user_balances')
    .select('balance')
    .eq('user_id', maya.userId)
    .single()
    .throwOnError()
  expect(data.balance).toBe(2500)
  expect(await recorded()).toEqual([])
})
