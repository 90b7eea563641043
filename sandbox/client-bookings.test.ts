/*
 * Checks what becomes of a client's booking, from the request to what the professional sees.
 * Bookings and withdrawals are posted to the sandbox as a client would send them, and most results
 * are then read back through the professional's own signed-in client. All tests share one sandbox,
 * but each signs in with an address of its own and gets two new services. That is why they can use
 * the same date and times without taking them from each other.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let maya: Awaited<ReturnType<typeof sandbox.signIn>>
let serviceIds: number[]

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  maya = await sandbox.signIn(`${context.task.id}@example.com`)
  const { data } = await sandbox.server
    .from('services')
    .insert([
      { user_id: maya.userId, name: 'Cut', price: 45, duration: 45 },
      { user_id: maya.userId, name: 'Blow-Dry', price: 30, duration: 30 },
    ])
    .select('service_id')
    .throwOnError()
  // Tests rely on this order: the first id is the cut, the second the blow-dry.
  serviceIds = data.map(({ service_id }) => service_id)
})
afterAll(() => sandbox.close())

const client = { full_name: 'Ana Lima', phone_number: '(415) 555-0150', email: 'ana@example.com' }

/**
 * Books both services unless `changes` says otherwise: its fields come last and so replace the
 * usual ones, even the date. The ids are read at the time of the call, after `beforeEach` has set
 * them.
 */
const book = (start_time: string, changes: object = {}) =>
  sandbox.post('/sandbox/client/book', {
    client,
    service_ids: serviceIds,
    date: '2030-05-06',
    start_time,
    ...changes,
  })

/**
 * Has to run before the booking, because the setting decides whether a new request is confirmed at
 * once.
 */
const approveAtOnce = (auto_approve: boolean) =>
  sandbox.server.from('booking_preferences').upsert({ user_id: maya.userId, auto_approve }).throwOnError()

/**
 * Reads one appointment as the professional sees it, or undefined if the history doesn't have it.
 */
async function readHistory(id: number) {
  const { data } = await maya.client
    .rpc('fetch_beautician_appointments_history_v1', { p_user_id: maya.userId, p_appointment_id: id })
    .throwOnError()
  return (data as unknown[])[0]
}

/**
 * With `single`, this throws if she has no notification at all, instead of returning nothing.
 */
async function latestNotification() {
  const { data } = await maya.client
    .from('user_notifications')
    .select('data')
    .order('created_at', { ascending: false })
    .limit(1)
    .single()
    .throwOnError()
  return data.data
}

test('a request arrives with everything that was booked, and can be withdrawn', async () => {
  await approveAtOnce(false)
  const { appointment_id: id } = await (await book('10:00')).json()
  // The services take 45 + 30 minutes, so a visit from 10:00 ends at 11:15, and they cost 45 + 30
  // = 75. The phone number comes back as digits only, with a 1 in front.
  expect(await readHistory(id)).toMatchObject({
    bucket: 'requested',
    end_time: '11:15:00',
    price: 75,
    client: { full_name: 'Ana Lima', phone: '14155550150', email: 'ana@example.com' },
    service: { type: 'Service', data: [{ name: 'Cut' }, { name: 'Blow-Dry' }] },
  })
  const target = '/main/dashboard/appointments/appointment-requests'
  expect(await latestNotification()).toMatchObject({ appointment_id: id, navigation: { target } })

  const withdrawal = { appointment_id: id, reason: 'Out of town' }
  expect((await sandbox.post('/sandbox/client/withdraw', withdrawal)).status).toBe(200)
  expect(await readHistory(id)).toMatchObject({
    bucket: 'cancelled',
    notes: 'Cancellation reason (from client):\nOut of town',
  })
  // The same withdrawal a second time finds no booking that could still be withdrawn.
  expect((await sandbox.post('/sandbox/client/withdraw', withdrawal)).status).toBe(404)
})

test('a client who withdraws gets the membership credits back, and the visit is no longer paid', async () => {
  const { server } = sandbox
  const { appointment_id } = await (await book('10:00')).json()
  // Paid on purpose: otherwise `paid: false` at the end would prove nothing about the withdrawal.
  await server.from('appointments').update({ paid: true }).eq('appointment_id', appointment_id).throwOnError()
  const { data: plan } = await server
    .from('membership_subscriptions')
    .insert({ provider_user_id: maya.userId, status: 'active' })
    .select('id')
    .single()
    .throwOnError()
  // The ledger ties the 60 spent credits to this appointment. With 40 left, the withdrawal has to
  // bring the balance to 40 + 60 = 100.
  const spent = { subscription_id: plan.id, appointment_id, delta: -60, reason: 'service_redeem' }
  await server.from('membership_credit_ledger').insert(spent).throwOnError()
  await server
    .from('membership_credit_balance')
    .insert({ subscription_id: plan.id, balance: 40 })
    .throwOnError()

  await sandbox.post('/sandbox/client/withdraw', { appointment_id })
  // There is no filter by subscription, so this also expects that she sees no other balance.
  const { data } = await maya.client.from('membership_credit_balance').select('balance').throwOnError()
  expect(data).toEqual([{ balance: 100 }])
  expect(await readHistory(appointment_id)).toMatchObject({ bucket: 'cancelled', paid: false })
})

test('with automatic approval a request is confirmed at once, unless the time is taken or the client is blocked', async () => {
  await approveAtOnce(true)
  const { appointment_id: id } = await (await book('13:00')).json()
  expect(await readHistory(id)).toMatchObject({ bucket: null, confirmed: true, status_step: 'confirmed' })
  // The first visit lasts from 13:00 to 14:15, so one at 13:30 would overlap it.
  expect((await book('13:30')).status).toBe(409)

  // A block outlasts her client list.
  for (const change of [{ blocked: true }, { removed: true }]) {
    await maya.client.from('client_beautician').update(change).eq('user_id', maya.userId).throwOnError()
    // At 16:00 the first visit is long over, so a taken time would not explain the refusal. The
    // second round sets only `removed` and leaves `blocked` as it is.
    expect((await book('16:00')).status).toBe(403)
  }
})

test('a package says itself which services are booked', async () => {
  const fields = { name: 'Cut alone', price: 40, duration: 40 }
  const { data: package_id } = await maya.client
    .rpc('save_package', { p_fields: fields, p_service_ids: serviceIds.slice(0, 1) })
    .throwOnError()
  // The request names the blow-dry and even an id that is no number. Neither may count: the
  // package holds only the cut and takes 40 minutes, from 10:00 to 10:40.
  const answer = await book('10:00', { package_id, service_ids: [serviceIds[1], 'x'] })
  const { appointment_id } = await answer.json()
  expect(await readHistory(appointment_id)).toMatchObject({
    end_time: '10:40:00',
    service: { type: 'Package', data: { name: 'Cut alone', services: [{ name: 'Cut' }] } },
  })
})

test('the form shows why a time is refused', async () => {
  await book('10:00')
  // Sent as a form instead of JSON, with dots in the names of the client's fields. The answer is
  // then a page to read, so the test looks for the message in its markup. The visit booked above
  // lasts until 11:15 and covers 10:30.
  const answer = await fetch(`${sandbox.url}/sandbox/client/book`, {
    method: 'POST',
    body: new URLSearchParams({
      'client.full_name': 'Ida',
      'client.phone_number': '4155550151',
      service_ids: String(serviceIds[0]),
      date: '2030-05-06',
      start_time: '10:30',
    }),
  })
  expect(answer.status).toBe(409)
  expect(await answer.text()).toContain('<p>This time is no longer free.</p>')
})

test('a booking is for one professional and lies ahead', async () => {
  const june = await sandbox.signIn('june@example.com')
  const { data } = await june.client
    .from('services')
    .insert({ user_id: june.userId, name: 'Braids' })
    .select('service_id')
    .single()
    .throwOnError()
  // One service of another professional among her own is enough to refuse the whole booking.
  expect((await book('10:00', { service_ids: [...serviceIds, data.service_id] })).status).toBe(404)
  expect((await book('10:00', { date: '2020-05-06' })).status).toBe(400)
  // A time needs two digits each for hour and minute and nothing after them, and 24:00 is already
  // too late.
  for (const time of ['9:00', '10:00:30', '10:00Z', '24:00']) expect((await book(time)).status).toBe(400)
})

test('a day that does not exist is refused, and the answer says why', async () => {
  // The date has the right form, but February 2030 ends on the 28th.
  const answer = await book('10:00', { date: '2030-02-31' })
  expect(answer.status).toBe(400)
  expect(await answer.json()).toMatchObject({ message: 'The request has a value that is not possible.' })
})
