/*
 * Checks reminders from the outside: a test books an appointment, moves the sandbox's clock, then
 * reads the notification log and the balance. No test calls the planning code itself. Rows are
 * written through `sandbox.server`, and the minute's work picks them up once `pass` has posted to
 * the clock. All tests share one sandbox, so the reset before each one keeps an earlier test's
 * rows out of the next.
 */
import { addHours, format } from 'date-fns'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>
/**
 * Set anew before each test; `book`, `payIn`, `logs` and `balance` all work on this user's rows.
 */
let user_id: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

beforeEach(async () => {
  await sandbox.post('/sandbox/reset', { seed: 'empty' })
  user_id = (await sandbox.signIn('maya@example.com')).userId
})

/**
 * Seconds are dropped, so the start lies up to a minute earlier than the hours asked for. Tests
 * leave an hour's margin for this.
 */
const inHours = (hours: number) => {
  const start = addHours(new Date(), hours)
  return {
    date: format(start, 'yyyy-MM-dd'),
    start_time: format(start, 'HH:mm'),
    end_time: format(addHours(start, 1), 'HH:mm'),
  }
}

/**
 * An explicit `phone_number: undefined` overrides the default number in the spread, which gives a
 * client who can't be texted.
 */
async function book(hours: number, contact: { phone_number?: string; email?: string } = {}) {
  const { server } = sandbox
  const { data: client } = await server
    .from('client_info')
    .insert({ full_name: 'Ana', phone_number: '12125550111', ...contact })
    .select()
    .single()
    .throwOnError()
  const { data } = await server
    .from('appointments')
    .insert({ user_id, client: client.client_id, type: 'Service', confirmed: true, ...inHours(hours) })
    .select()
    .single()
    .throwOnError()
  return data.appointment_id
}

/**
 * `pass(0)` adds no time, but still makes the minute's work run: tests read freshly planned rows
 * right after it.
 */
const pass = (hours: number) => sandbox.post('/sandbox/clock', { advance_minutes: hours * 60 })

const payIn = (balance: object) =>
  sandbox.server
    .from('user_balances')
    .insert({ user_id, ...balance })
    .throwOnError()

const logs = async () =>
  (
    await sandbox.server
      .from('notification_delivery_logs')
      .select('channel, status')
      .eq('user_id', user_id)
      .order('created_at')
      .throwOnError()
  ).data

const balance = async () =>
  (
    await sandbox.server
      .from('user_balances')
      .select('balance')
      .eq('user_id', user_id)
      .single()
      .throwOnError()
  ).data.balance

test('one reminder goes out a day before, costs one text and is in the log', async () => {
  await payIn({ balance: 1000 })
  await book(30)
  await pass(0)
  expect(await logs()).toEqual([{ channel: 'sms', status: 'scheduled' }])
  // A start 30 hours ahead less 24 hours' notice is due after 6, so it goes out within these 7.
  // The extra hour after that would reveal a second text, which would leave 980 instead of 990.
  await pass(7)
  await pass(1)
  expect(await logs()).toEqual([{ channel: 'sms', status: 'sent' }])
  expect(await balance()).toBe(990)
})

test('no reminder goes out while they are off, not even one that was planned before', async () => {
  await payIn({ balance: 1000 })
  await book(30)
  await pass(0)
  await sandbox.server
    .from('sms_settings')
    .update({ appointment_reminders: false })
    .eq('user_id', user_id)
    .throwOnError()
  // The reminder falls due in these hours, but planning runs before sending and cancels it first,
  // so nothing is charged.
  await pass(7)
  expect(await logs()).toEqual([{ channel: 'sms', status: 'canceled' }])
  expect(await balance()).toBe(1000)
})

test('a client whom she has removed since is still reminded, at the address that she had noted', async () => {
  const { server } = sandbox
  // Neither a phone number nor an e-mail address is in `client_info`, so the address in
  // `client_beautician` is the only way to reach her.
  const id = await book(30, { phone_number: undefined })
  const { data: visit } = await server
    .from('appointments')
    .select('user_id, client')
    .eq('appointment_id', id)
    .single()
    .throwOnError()
  await server
    .from('client_beautician')
    .insert({ ...visit, email: 'ana@example.com' })
    .throwOnError()
  await pass(0)
  await server.from('client_beautician').update({ removed: true }).eq('user_id', user_id).throwOnError()
  await pass(7)
  expect(await logs()).toEqual([{ channel: 'email', status: 'sent' }])
})

test('a reminder moves with its appointment, and is cancelled with it', async () => {
  await payIn({ balance: 1000 })
  const id = await book(30)
  await pass(0)
  const change = (part: object) =>
    sandbox.server.from('appointments').update(part).eq('appointment_id', id).throwOnError()
  // From 54 hours ahead the reminder is due after 30, no longer after 6, so 7 hours later it must
  // still be waiting.
  await change(inHours(54))
  await pass(7)
  expect(await logs()).toEqual([{ channel: 'sms', status: 'scheduled' }])
  await change({ status: 'cancelled' })
  // Makes 31 hours in all, past the 30 at which the moved reminder would have gone out.
  await pass(24)
  expect(await logs()).toEqual([{ channel: 'sms', status: 'canceled' }])
})

test('what cannot be sent or reckoned for one professional keeps no message from the clients of others', async () => {
  const { server } = sandbox
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { userId: other } = await sandbox.signIn('june@example.com')
  const due_notice = { event: 'confirmed', method: 'email' }
  const email = 'ana@example.com'
  // The first can't be turned into a string, since its `toString` isn't a function. The other two
  // are days that PostgreSQL can store but that lie outside what a plain JavaScript date string
  // can express.
  for (const broken of [
    { due_notice: { ...due_notice, reason: { toString: 1 } } },
    { date: 'infinity', due_notice },
    { date: '12000-01-01', due_notice },
  ]) {
    // `book` inserts for `user_id`, so the update below hands the visit to the other professional.
    const id = await book(30, { phone_number: undefined, email })
    await server
      .from('appointments')
      .update({ ...broken, user_id: other })
      .eq('appointment_id', id)
      .throwOnError()
  }
  // Uncapped, this would put a reminder some 228,000 years back, a time that a `timestamptz` can't
  // hold.
  await server
    .from('sms_settings')
    .update({ reminder_hours_before: 2_000_000_000 })
    .eq('user_id', other)
    .throwOnError()

  const id = await book(30, { email })
  await server.from('appointments').update({ due_notice }).eq('appointment_id', id).throwOnError()
  await pass(0)
  // One text and one e-mail are planned and the confirmation is sent. Both reminders carry the
  // booking time as `created_at`, which leaves their order open, hence the sort.
  expect((await logs()).map(({ status }) => status).sort()).toEqual(['scheduled', 'scheduled', 'sent'])
  // Shows that the broken rows did fail and were reported, not just passed over.
  expect(log).toHaveBeenCalled()
  log.mockRestore()
})

// Columns are title, card, balance held and balance left. A text costs 10 and a reload of 30 adds
// 3000, so 100 - 10 + 3000 gives 3090, and without a reload 90 is left.
test.each([
  ['her card pays once her texts run low', '4242424242424242', 100, 3000 + 90],
  ['her card pays before a text would fail', '4242424242424242', 0, 3000 - 10],
  ['a declined card pays nothing', '4000000000000341', 100, 90],
  ['without a card nothing is added', null, 100, 90],
])('%s', async (_, card, held, left) => {
  await payIn({ balance: held, auto_reload_enabled: true, auto_reload_amount: 30 })
  if (card) await keepCard(card)
  await book(30)
  await pass(7)
  expect(await balance()).toBe(left)
})

/** Buys texts with her own card, which is then kept on file. */
async function keepCard(card: string) {
  // The purchase changes the balance, so it is put back at the end and the test starts from
  // `held`. `payIn` must have run before, as `single()` fails without a row.
  const before = await balance()
  const { token } = await sandbox.signIn('maya@example.com')
  const answer = await sandbox.post(
    '/stripe/reload-balance',
    { amount: 1 },
    { authorization: `Bearer ${await token()}` },
  )
  const { paymentIntent } = (await answer.json()) as { paymentIntent: string }
  await sandbox.post('/sim/stripe/confirm', { client_secret: paymentIntent, card })
  await sandbox.server.from('user_balances').update({ balance: before }).eq('user_id', user_id).throwOnError()
}
