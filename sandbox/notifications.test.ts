/*
 * Drives the notification routes over HTTP and judges them by the sandbox's outbox, the delivery
 * logs and the text balance. A test books a visit for maya, often changes it straight in the
 * database, asks a route for a message and then counts or reads what went out. One sandbox serves
 * the whole file: the outbox is emptied and maya replaced before each test, but rows of earlier
 * tests stay in the database. Since sandbox, maya and the outbox are shared, the tests must run
 * one after another.
 */
import { subMinutes } from 'date-fns'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>
/**
 * Helpers such as confirm and logs read this when they are called, so a test that assigns somebody
 * else to it also changes who they act for.
 */
let maya: Awaited<ReturnType<typeof sandbox.signIn>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

beforeEach(async context => {
  // The task id differs for each test and each row of a table, so everyone starts without
  // appointments, logs or balance from an earlier test.
  maya = await sandbox.signIn(`${context.task.id}@example.com`)
  // The name is what {{your_name}} becomes in the messages, as in "Maya is looking forward to
  // seeing you".
  await sandbox.server.from('users').update({ full_name: 'Maya' }).eq('user_id', maya.userId).throwOnError()
  // The outbox isn't divided by user, so without this the counts would include messages of the
  // test before.
  await fetch(`${sandbox.url}/sandbox/outbox`, { method: 'DELETE' })
})

/**
 * Stores a new client and a confirmed visit from 15:30 to 16:30, and returns the visit's id. The
 * contact decides which channels can work: with only an e-mail address, the method "both" yields
 * email: true and text: false. The default date lies far ahead because a due confirmation or move
 * is dropped once the visit has begun.
 */
async function book(contact: { email?: string; phone_number?: string }, date = '2054-03-14') {
  const { server } = sandbox
  const { data: client } = await server
    .from('client_info')
    .insert({ full_name: 'Ana', ...contact })
    .select()
    .single()
    .throwOnError()
  const { data } = await server
    .from('appointments')
    .insert({
      user_id: maya.userId,
      client: client.client_id,
      date,
      start_time: '15:30',
      end_time: '16:30',
      type: 'Service',
      confirmed: true,
    })
    .select()
    .single()
    .throwOnError()
  return data.appointment_id
}

/**
 * The client's address in this body is a decoy: the route takes only the id, the method and a
 * reason from the request, and looks up the rest itself. The token is fetched for each call, from
 * whoever maya is at that moment.
 */
const confirm = async (id: number, notification_method: string) =>
  sandbox.post(
    '/notifications/appointment-confirmed',
    { appointment: { id: String(id) }, client: { email: 'elsewhere@example.com' }, notification_method },
    { authorization: `Bearer ${await maya.token()}` },
  )

/**
 * The newest message comes first, which matters where a test compares several of them in order.
 */
const outbox = async () => (await fetch(`${sandbox.url}/sandbox/outbox`)).json()

/**
 * Filters by user because logs, unlike the outbox, are not emptied between tests. No order is
 * requested, so a test that expects several must sort them.
 */
const logs = async () => {
  const { data } = await sandbox.server
    .from('notification_delivery_logs')
    .select('id, channel, status, notification_type, recipient, error_message')
    .eq('user_id', maya.userId)
    .throwOnError()
  return data
}

test("the e-mail goes to the client's own address", async () => {
  const id = await book({ email: 'ana@example.com' })
  expect(await (await confirm(id, 'email')).json()).toEqual({ status: 'success', email: true, text: false })
  const [log] = await logs()
  expect(log).toMatchObject({
    channel: 'email',
    status: 'sent',
    notification_type: 'appointment_confirmation',
    recipient: 'ana@example.com',
  })
  // The log's id ties the message in the outbox to its delivery log, so both must stem from the
  // same sending.
  expect(await outbox()).toEqual([
    expect.objectContaining({
      kind: 'email',
      to: 'ana@example.com',
      body: 'Hi Ana, Maya is looking forward to seeing you on Saturday, March 14 at 3:30 PM.',
      appointment_id: id,
      log_id: log?.id,
    }),
  ])
})

test('the name and e-mail address that she has noted for a client come first', async () => {
  const id = await book({ email: 'ana@example.com' })
  const { server } = sandbox
  const { data } = await server
    .from('appointments')
    .select('client')
    .eq('appointment_id', id)
    .single()
    .throwOnError()
  const { userId } = await sandbox.signIn('another@example.com')
  // The other professional's link to the same client is inserted first, so a lookup that ignored
  // whose link it is would be likely to greet "Rude" and fail here.
  const links = [
    { user_id: userId, client: data.client, full_name: 'Rude', email: 'theirs@example.com' },
    { user_id: maya.userId, client: data.client, full_name: 'Annie', email: 'hers@example.com' },
  ]
  await server.from('client_beautician').insert(links).throwOnError()
  await confirm(id, 'email')
  expect(await outbox()).toMatchObject([
    { to: 'hers@example.com', body: expect.stringContaining('Hi Annie,') },
  ])
})

test('a text is in her own words and costs ten cents, which she must have', async () => {
  const { server } = sandbox
  const { userId: user_id } = maya
  const id = await book({ phone_number: '14155550177' })
  // She has no balance row at all yet, which has to be refused just like a balance that is too
  // low.
  const unpaid = await confirm(id, 'text')
  expect(await unpaid.json()).toMatchObject({ message: 'The balance for texts is too low.' })

  await server
    .from('sms_settings')
    .update({ appointment_confirmation_text: '{{their_name}}: {{date}}, {{time}}!' })
    .eq('user_id', user_id)
    .throwOnError()
  // 15 pays for one text and not for two: 15 - 10 leaves 5, which is less than the 10 that the
  // next one costs.
  await server.from('user_balances').insert({ user_id, balance: 15 }).throwOnError()
  // With "both", one channel is enough for a success. This client has no e-mail address, so only
  // the text goes out.
  expect(await (await confirm(id, 'both')).json()).toEqual({ status: 'success', email: false, text: true })
  expect(await outbox()).toMatchObject([
    { kind: 'text', to: '+14155550177', body: 'Ana: Saturday, March 14, 3:30 PM!' },
  ])

  const next = await book({ phone_number: '14155550178' }, '2054-03-15')
  const refused = await confirm(next, 'text')
  expect(refused.status).toBe(422)
  expect(await refused.json()).toMatchObject({ message: 'The balance for texts is too low.' })
  // The three attempts in turn were unpaid, sent and refused. A refusal leaves a log too, but no
  // deduction, as the single transaction below shows.
  expect((await logs()).map(({ status }) => status).sort()).toEqual(['failed', 'failed', 'sent'])
  const { data } = await server
    .from('balance_transactions')
    .select('transaction_type, amount')
    .eq('user_id', user_id)
    .throwOnError()
  expect(data).toEqual([{ transaction_type: 'deduction', amount: 1 }])
  const { data: account } = await maya.client.from('user_balances').select('balance').single().throwOnError()
  expect(account).toEqual({ balance: 5 })
})

// The last column lists the events that must answer 422. A move of an unconfirmed request is
// missing from it on purpose: whyNotTrue asks for a confirmation only when the event isn't
// "rescheduled".
test.each([
  ['a cancelled visit', { status: 'cancelled' }, 'created confirmed rescheduled'],
  ['a missed visit', { status: 'no-show' }, 'created confirmed rescheduled'],
  ['an unanswered request', { confirmed: false }, 'created confirmed'],
])('the client of %s is not told that it takes place', async (_, change, refused) => {
  const id = await book({ email: 'ana@example.com' })
  await sandbox.server.from('appointments').update(change).eq('appointment_id', id).throwOnError()
  const answers: Record<string, number> = {}
  for (const event of ['created', 'confirmed', 'rescheduled']) {
    const body = { appointment: { id }, notification_method: 'email' }
    const headers = { authorization: `Bearer ${await maya.token()}` }
    answers[event] = (await sandbox.post(`/notifications/appointment-${event}`, body, headers)).status
  }
  // Keys keep the order in which the loop added them, so the joined names can be compared with the
  // column as plain text.
  const isRefused = ([, status]: [string, number]) => status === 422
  expect(
    Object.entries(answers)
      .filter(isRefused)
      .map(([event]) => event)
      .join(' '),
  ).toBe(refused)
})

test("somebody else's appointment does not exist for her", async () => {
  const id = await book({ email: 'ana@example.com' })
  // The visit was booked for the first maya. From here on confirm sends the token of another user,
  // for whom the lookup must find nothing, and the answer is 404 as for an id that doesn't exist.
  maya = await sandbox.signIn('another@example.com')
  expect((await confirm(id, 'email')).status).toBe(404)
  expect(await outbox()).toEqual([])
})

// A move is sent once per change_count, not once per text or time. Going 16:00, 17:00, 16:00 makes
// three changes and so three messages, although the first and third name the same time. The
// repeated request for each still answers with success, so the app can't tell it from the first.
test('the client is told once of a new time, and again of the next one', async () => {
  const { server } = sandbox
  const id = await book({ email: 'ana@example.com' })
  const tell = async (path: string, more = {}) =>
    sandbox.post(
      `/notifications/${path}`,
      { appointment: { id: String(id) }, notification_method: 'both', ...more },
      { authorization: `Bearer ${await maya.token()}` },
    )
  for (const start_time of ['16:00', '17:00', '16:00']) {
    await server.from('appointments').update({ start_time }).eq('appointment_id', id).throwOnError()
    for (let times = 0; times < 2; times++) {
      const reply = await tell('appointment-rescheduled')
      expect(await reply.json()).toEqual({ status: 'success', email: true, text: false })
    }
  }
  const setStatus = (status: string) =>
    server.from('appointments').update({ status }).eq('appointment_id', id).throwOnError()
  await setStatus('cancelled')
  // The braces in her reason must reach the client as typed. The reason is filled in as a word of
  // the message, and placeholders inside it are not filled in again.
  await tell('appointment-cancelled', { cancellation_reason: 'I am ill. {{date}}' })
  // It takes place after all, at the time that the client knew before.
  await setStatus('active')
  await tell('appointment-rescheduled')
  // Newest first: the move after the cancellation, the cancellation, then the three moves in
  // reverse. The ten requests for moves in the loop and around it would give more if repeats were
  // sent.
  expect((await outbox()).map(({ body }: { body: string }) => body)).toEqual([
    expect.stringContaining('4:00 PM'),
    expect.stringContaining('cancelled.\nReason: I am ill. {{date}}'),
    expect.stringContaining('4:00 PM'),
    expect.stringContaining('5:00 PM'),
    expect.stringContaining('4:00 PM'),
  ])
})

const on = { status: 'active' }
const off = { status: 'cancelled' }
/**
 * Includes the active status, so this step also brings a cancelled visit back.
 */
const at4 = { start_time: '16:00', ...on }
const at10 = { start_time: '10:00', ...on }

/** What she changes, and the message that she wants for it. */
type Step = [change: object, event?: 'confirmed' | 'rescheduled' | 'cancelled']

// Each row gives the steps and the number of messages expected after all of them. A step without
// an event changes the visit silently, yet still counts as a change: moving to 16:00, to 10:00 and
// to 16:00 again gives 2. Saving the same values again, or only paid and notes, must not count, so
// those rows expect 1.
test.each<[string, Step[], number]>([
  ['moved, back without a message, and there again', [[at4, 'rescheduled'], [at10], [at4, 'rescheduled']], 2],
  ['cancelled, on again without a message, cancelled', [[off, 'cancelled'], [on], [off, 'cancelled']], 2],
  ['moved, withdrawn by the client, on again', [[at4, 'rescheduled'], [off], [at4, 'rescheduled']], 2],
  [
    'confirmed, cancelled, back, confirmed',
    [[on, 'confirmed'], [off, 'cancelled'], [on], [on, 'confirmed']],
    3,
  ],
  [
    'moved, and asked again',
    [
      [at4, 'rescheduled'],
      [at4, 'rescheduled'],
    ],
    1,
  ],
  [
    'cancelled, and asked again',
    [
      [off, 'cancelled'],
      [off, 'cancelled'],
    ],
    1,
  ],
  ['moved without a message, then saved with one', [[at4], [at4, 'rescheduled']], 1],
  [
    'moved, paid and noted, asked again',
    [[at4, 'rescheduled'], [{ paid: true, notes: 'Cash' }], [at4, 'rescheduled']],
    1,
  ],
])('%s: the client hears of each change once', async (_, steps, messages) => {
  const id = await book({ email: 'ana@example.com' })
  const headers = { authorization: `Bearer ${await maya.token()}` }
  for (const [change, event] of steps) {
    // Written in the same update as the change, so the visit is never stored without the message
    // it calls for. A silent step writes null, which also withdraws a notice still due from the
    // step before.
    const due_notice = event ? { event, method: 'email' } : null
    await maya.client
      .from('appointments')
      .update({ confirmed: true, ...change, due_notice })
      .eq('appointment_id', id)
      .throwOnError()
    // Gives undefined for a silent step, which Promise.all accepts as a finished entry.
    const ask = () =>
      event &&
      sandbox.post(
        `/notifications/appointment-${event}`,
        { appointment: { id }, notification_method: 'email' },
        headers,
      )
    // Two requests of the app and one to the clock run at the same time. However they interleave,
    // one change may lead to only one message. Advancing by 0 minutes leaves the time as it is.
    await Promise.all([ask(), sandbox.post('/sandbox/clock', { advance_minutes: 0 }), ask()])
  }
  expect(await outbox()).toHaveLength(messages)
})

test('the same confirmation goes out once, unless it has news or she sends it again later', async () => {
  const { server } = sandbox
  const id = await book({ email: 'ana@example.com' })
  const { data: row } = await server
    .from('appointments')
    .select('client')
    .eq('appointment_id', id)
    .single()
    .throwOnError()
  // The order matters, since the changes add up and the counts are running totals. "nothing" comes
  // first and stands for the very first confirmation.
  const changes = {
    nothing: () => {},
    'her address': () =>
      server
        .from('client_info')
        .update({ email: 'ana.lima@example.com' })
        .eq('client_id', row.client)
        .throwOnError(),
    'the time': () =>
      server.from('appointments').update({ start_time: '16:00' }).eq('appointment_id', id).throwOnError(),
    'ten minutes': () =>
      server
        .from('notification_delivery_logs')
        .update({ created_at: subMinutes(new Date(), 11).toISOString() })
        .eq('appointment_id', id)
        .throwOnError(),
  }
  const sent: Record<string, number> = {}
  for (const [change, make] of Object.entries(changes)) {
    await make()
    for (let times = 0; times < 2; times++) {
      expect(await (await confirm(id, 'email')).json()).toEqual({
        status: 'success',
        email: true,
        text: false,
      })
    }
    sent[change] = (await outbox()).length
  }
  expect(sent).toEqual({ nothing: 1, 'her address': 2, 'the time': 3, 'ten minutes': 4 })
})

const cancelled = { status: 'cancelled', confirmed: true }

// The last column is the number of messages after the clock has moved on. Those with 0 no longer
// fit the visit by then: it was cancelled, is on again, has begun, or the event is one that the
// server doesn't know.
test.each([
  ['a confirmation', 'confirmed', { confirmed: true }, 1],
  ['a move', 'rescheduled', { start_time: '16:00' }, 1],
  ['a cancellation', 'cancelled', cancelled, 1],
  ['a confirmation of what was cancelled since', 'confirmed', cancelled, 0],
  ['a move of what was cancelled since', 'rescheduled', cancelled, 0],
  ['a cancellation of what is on again', 'cancelled', { confirmed: true }, 0],
  ['a confirmation of a visit that has begun since', 'confirmed', { confirmed: true, date: '2020-03-14' }, 0],
  ['something unknown', 'painted', { confirmed: true }, 0],
])(
  'if the app is closed after saving %s, the server sends what is still true, once',
  async (_, event, change, messages) => {
    const id = await book({ email: 'ana@example.com' })
    const due_notice = { event, method: 'email', reason: 'I am ill' }
    const rows = maya.client.from('appointments')
    await rows
      .update({ ...change, due_notice })
      .eq('appointment_id', id)
      .throwOnError()
    // No request for the message was made, so only the server's own job for each minute can send
    // it.
    await sandbox.post('/sandbox/clock', { advance_minutes: 1 })
    expect(await outbox()).toHaveLength(messages)
    const { data } = await rows.select('due_notice').eq('appointment_id', id).single().throwOnError()
    // Holds for the rows with 0 as well: a notice that isn't true any more is cleared without
    // being sent, so it can't come up again later.
    expect(data).toEqual({ due_notice: null })
    if (!messages) return

    // The app's request arrives late, after the server has already sent the message. It carries no
    // reason, so its text would differ, and yet it must not add a second entry.
    await sandbox.post(
      `/notifications/appointment-${event}`,
      { appointment: { id }, notification_method: 'email' },
      { authorization: `Bearer ${await maya.token()}` },
    )
    await sandbox.post('/sandbox/clock', { advance_minutes: 1 })
    expect(await outbox()).toEqual([expect.objectContaining({ body: expect.stringContaining('I am ill') })])
  },
)

test('after a visit, the client is invited once to come again', async () => {
  const { server } = sandbox
  const { userId: user_id } = maya
  const id = await book({ phone_number: '14155550188' })
  // Returns only the body, not the status. The user_id in the request is not what decides: the
  // route goes by the caller's token.
  const invite = async () => {
    const reply = await sandbox.post(
      '/notifications/appointment-rebooking-prompt',
      { user_id, appointment_id: String(id) },
      { authorization: `Bearer ${await maya.token()}` },
    )
    return reply.json()
  }
  const moveTo = (date: string) =>
    server.from('appointments').update({ date }).eq('appointment_id', id).throwOnError()
  await moveTo('2090-03-14')
  expect(await invite()).toMatchObject({ message: 'This visit is not over yet.' })
  await moveTo('2020-03-14')
  // Without a balance no text goes out, but the answer is still a success, because the app would
  // otherwise repeat the request forever. This attempt must not use up the one invitation, which
  // follows below.
  expect(await invite()).toEqual({ status: 'success', text: false })
  // 50 would pay for five texts, so it isn't the balance that keeps the three requests below to
  // one message.
  await server.from('user_balances').insert({ user_id, balance: 50 }).throwOnError()
  await Promise.all([invite(), invite()])
  expect(await invite()).toEqual({ status: 'success', text: true })
  expect(await outbox()).toHaveLength(1)
})

const later = { date: '2020-03-15' }
/**
 * Raised before use, so the first case gets 14155550201 and no two cases share a client's number.
 */
let lastNumber = 14155550200

// "visit" changes the past visit itself, and "other" describes a second one of the same client, or
// null for none. An open request counts as a later visit, while a cancelled or declined one
// doesn't.
test.each<
  [string, visit: object, other: { date: string; [column: string]: unknown } | null, isInvited: boolean]
>([
  ['the client came', {}, null, true],
  ['the client came after an earlier visit', {}, { date: '2020-03-13' }, true],
  ['it was cancelled', { status: 'cancelled' }, null, false],
  ['the client missed it', { status: 'no-show' }, null, false],
  ['another visit has followed', {}, later, false],
  ['the client has asked for another', {}, { date: '2090-03-14', confirmed: false }, false],
  ['another was cancelled', {}, { ...later, status: 'cancelled' }, true],
  ['another was declined', {}, { ...later, confirmed: false, status_step: 'declined' }, true],
])('whether a client is invited when %s', async (_, visit, other, isInvited) => {
  const { server } = sandbox
  const { userId: user_id } = maya
  await server.from('user_balances').insert({ user_id, balance: 50 }).throwOnError()
  const id = await book({ phone_number: String(++lastNumber) }, '2020-03-14')
  // Confirmed is true already, but keeps the update from being empty when "visit" is {}. The
  // status is not among the selected columns, so the copy below doesn't inherit it and has only
  // the one that "other" may give.
  const { data: row } = await server
    .from('appointments')
    .update({ confirmed: true, ...visit })
    .eq('appointment_id', id)
    .select('user_id, client, type, start_time, end_time, confirmed')
    .single()
    .throwOnError()
  if (other)
    await server
      .from('appointments')
      .insert({ ...row, ...other })
      .throwOnError()
  const reply = await sandbox.post(
    '/notifications/appointment-rebooking-prompt',
    { user_id, appointment_id: String(id) },
    { authorization: `Bearer ${await maya.token()}` },
  )
  // Not inviting is a success too, with text: false. Only a visit that isn't over or doesn't exist
  // is refused.
  expect([reply.status, await reply.json()]).toEqual([200, { status: 'success', text: isInvited }])
  expect(await outbox()).toHaveLength(isInvited ? 1 : 0)
})
