/*
 * Runs the booking, reading, moving and paying of appointments against a sandbox backend that is
 * opened once for all tests. Before each test a new user signs in and gets a client, the service
 * "Cut" and the add-on "Gloss", which the shared variables hold. `book` makes appointments the way
 * the app does, through `handleAppointmentSubmit`, while other rows are written directly, as the
 * user through `signedIn.client` or through `sandbox.server`. Several tests run two requests at
 * once or send one twice, since the rules on overlaps and repeats must hold there too.
 */
import { randomUUID } from 'node:crypto'
import { addDays } from 'date-fns/addDays'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { formatDateForDB } from '@/utils/dates'
import { removeClient, saveClientNotes } from '../clients/clients'
import {
  fetchAppointmentById,
  fetchAppointments,
  markAsPaid,
  saveNotes,
  updateAppointment,
} from './appointments'
import { changeBooking, handleAppointmentSubmit } from './booking'
import { fetchInboxAppointment } from './inbox'
import { findVisitPayment } from './payment'

// Vitest moves these calls above the imports, so the modules under test get the same `signedIn`
// session that the tests switch with `actAs`.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

/**
 * A fixed day far ahead. Tests that depend on today's date count from `new Date()` instead.
 */
const day = '2030-05-14'
/**
 * Some tests compare the whole message, so it must match the thrown text exactly.
 */
const overlap = 'Appointment overlaps with existing appointment'
const entry = { duration: 60, price: 45, menu_id: null, appointment_color: 2, use_section_color: false }

/**
 * Filled in by the hooks. They are still undefined while the tests are being declared, so a
 * `test.each` table can't use them.
 */
let sandbox: Awaited<ReturnType<typeof openSandbox>>
let selectedClient: { id: number }
let cut: typeof entry & { service_id: number; name: string }
let gloss: { id: string }

beforeAll(async () => {
  sandbox = await openSandbox()
})
// The task id gives each test, and each case of a `test.each`, its own account. The sandbox is
// shared, so without this the bookings of one test would block the times of another.
beforeEach(async context => {
  // Keeps the errors that the tests provoke out of the output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const { client, userId: user_id } = signedIn

  const phone = { p_phone_number: '15550001111' }
  const { data: id } = await client.rpc('find_or_create_client', phone).throwOnError()
  // The client's own name differs from the one the professional gave her, "Mia M.", so the tests
  // can tell which of them an appointment shows.
  await sandbox.server.from('client_info').update({ full_name: 'Mia' }).eq('client_id', id).throwOnError()
  selectedClient = { id }
  await client.from('client_beautician').insert({ user_id, client: id, full_name: 'Mia M.' }).throwOnError()
  const service = client.from('services').insert({ ...entry, user_id, name: 'Cut' })
  // Just these columns, because the first test compares the service of an appointment with `cut`
  // field by field.
  const columns = 'service_id, name, duration, price, menu_id, appointment_color, use_section_color'
  cut = (await service.select(columns).single().throwOnError()).data as typeof cut
  const addOn = client.from('add_ons').insert({ user_id, name: 'Gloss', price_cents: 900 })
  gloss = (await addOn.select('id').single().throwOnError()).data
})
afterAll(() => sandbox.close())

/**
 * Each call gets a new `draftKey`, so it counts as a new booking unless a test passes the same key
 * again. The options come last and replace whole values: whoever passes `appointment` must give
 * its date and times too.
 */
const book = (
  start: string,
  end: string,
  options: Partial<Parameters<typeof handleAppointmentSubmit>[0]> = {},
) =>
  handleAppointmentSubmit({
    userId: signedIn.userId,
    draftKey: randomUUID(),
    selectedClient,
    selectedService: [cut],
    appointment: { date: day, start_time: start, end_time: end, price: '45.50' },
    ...options,
  })

/**
 * A function, since `cut` and `gloss` exist only once a test runs. The price of 800 differs from
 * the 900 of the add-on itself, which shows that an appointment keeps the price it was booked
 * with.
 */
const glossLine = () => ({
  service_id: cut.service_id,
  add_on_id: gloss.id,
  name: 'Gloss',
  quantity: 2,
  price_cents: 800,
  duration_minutes: 10,
})

/**
 * Makes the sandbox answer a coming request for this table with an error. It is used up by one
 * request, so the tests call it again before each read.
 */
const fail = (table: string) =>
  sandbox.post('/sandbox/next', { path: `/rest/v1/${table}`, status: 500, body: { message: 'Busy' } })

test('a booked appointment comes back with everything that belongs to it, in one request', async () => {
  const { appointment } = await book('10:00', '11:00', { addOns: [glossLine()] })
  const appointment_id = appointment.id
  // The database chose the id of this line, so it has to be looked up for the comparison below.
  const lines = sandbox.server.from('appointment_add_ons').select('id').eq('appointment_id', appointment_id)
  const { data: line } = await lines.single().throwOnError()

  // The spy starts only after the booking and the lookup, so that their requests aren't counted.
  const requests = vi.spyOn(globalThis, 'fetch')
  const appointments = await fetchAppointments(signedIn.userId, { from: '2030-05-01', to: '2030-05-31' })
  expect(requests.mock.calls.filter(([address]) => String(address).includes('/rest/'))).toHaveLength(1)
  // `toEqual` also fails on a field too many. The price was sent as "45.50" and comes back as the
  // whole number 46, and the times gain their seconds.
  expect(appointments).toEqual([
    {
      id: String(appointment.id),
      user_id: signedIn.userId,
      draft_key: appointment.draft_key,
      date: day,
      start_time: '10:00:00',
      end_time: '11:00:00',
      type: 'Service',
      notes: null,
      confirmed: true,
      paid: false,
      price: 46,
      status: 'active',
      status_step: 'confirmed',
      client: {
        id: String(selectedClient.id),
        full_name: 'Mia M.',
        phone: '15550001111',
        email: null,
        blocked: false,
      },
      service: { type: 'Service', data: [cut] },
      addOns: [{ ...glossLine(), id: String(line.id), appointment_id, description: null }],
      deposit: null,
      received: 0,
    },
  ])
})

// The third value tells whether a payment row exists: null means none, otherwise it is that row's
// `paid`. With a payment, its amount of 2500 and its `paid` count, not the 2000 and the status of
// the deposit. Without one, the status decides, in capitals or not: "PAID" and "completed" both
// mean paid.
test.each([
  ['asked for', { status: 'requested' }, null, { paid: false, amount: 2000, payment_id: null }],
  ['paid, though its status lags behind', { status: 'pending' }, true, { paid: true, amount: 2500 }],
  ['with a link that nobody has paid', { status: 'requested' }, false, { paid: false, amount: 2500 }],
  ['paid in the old days', { status: 'PAID' }, null, { paid: true, amount: 2000, status: 'paid' }],
  ['without an amount', { status: 'completed', amount: null }, null, { paid: true, amount: null }],
])('a deposit that is %s', async (_, deposit, paid, expected) => {
  const { appointment } = await book('10:00', '11:00')
  const appointment_id = appointment.id
  const { server } = sandbox
  const payment = { user_id: signedIn.userId, appointment_id, amount: 2500, type: 'deposit' }
  const { data: payments } =
    paid === null
      ? { data: [] }
      : await server
          .from('payments')
          .insert({ ...payment, paid })
          .select('id')
          .throwOnError()
  // `deposit` comes last, so its null can replace the 2000. Without a payment the id is undefined
  // and is left out of what is sent.
  await server
    .from('deposits')
    .insert({ appointment_id, amount: 2000, payment_id: payments[0]?.id, ...deposit })
    .throwOnError()
  expect(await fetchAppointmentById(signedIn.userId, String(appointment_id))).toMatchObject({
    deposit: expected,
  })
})

test('a package is booked as one, and its services keep their order', async () => {
  const { client, userId: user_id } = signedIn
  const colour = { user_id, name: 'Colour' }
  const { data } = await client.from('services').insert(colour).select('service_id').single().throwOnError()
  // "Cut" was created first but stands second here, so an order by age would not pass.
  const packageOf = { p_fields: { name: 'Both' }, p_service_ids: [data.service_id, cut.service_id] }
  const { data: id } = await client.rpc('save_package', packageOf).throwOnError()

  // The services are left empty on purpose: the appointment read below must get them from the
  // saved package.
  const selectedPackage = { ...entry, id, name: 'Both', services: [] }
  const { appointment, serviceDetails } = await book('10:00', '11:00', { selectedPackage })
  expect(serviceDetails).toEqual({ type: 'Package', data: selectedPackage })
  expect(await fetchAppointmentById(user_id, String(appointment.id))).toMatchObject({
    service: {
      type: 'Package',
      data: { id: String(id), name: 'Both', services: [{ name: 'Colour' }, { name: 'Cut' }] },
    },
  })
})

test('an appointment still shows a service, add-on or client that she has deleted since', async () => {
  const { client, userId } = signedIn
  // The second line has a quantity of 0. Only one add-on is expected below, so such a line must
  // not be kept.
  const { appointment } = await book('10:00', '11:00', {
    addOns: [glossLine(), { ...glossLine(), quantity: 0 }],
  })
  // All three are removed after the booking, so what is expected below can't depend on their rows
  // being there.
  await client.from('services').delete().eq('service_id', cut.service_id).throwOnError()
  await client.from('add_ons').delete().eq('id', gloss.id).throwOnError()
  await removeClient(userId, selectedClient.id)

  expect(await fetchAppointmentById(userId, String(appointment.id))).toMatchObject({
    client: { id: String(selectedClient.id), full_name: 'Mia M.', phone: '15550001111' },
    service: { type: 'Service', data: [{ name: 'Cut', duration: 60, price: 45 }] },
    addOns: [{ name: 'Gloss', price_cents: 800, duration_minutes: 10 }],
  })
})

test('an add-on that was deleted while she booked has its name, also after another change of the visit', async () => {
  const { userId } = signedIn
  // Deleted before the booking is sent, so the name can come only from the line in the draft.
  await signedIn.client.from('add_ons').delete().eq('id', gloss.id).throwOnError()
  const id = String((await book('10:00', '11:00', { addOns: [glossLine()] })).appointment.id)
  const addOns = (await fetchAppointmentById(userId, id))?.addOns
  expect(addOns).toMatchObject([{ name: 'Gloss' }])
  // Sends back the add-ons just as they were read. The result is then read through the inbox,
  // which has to find the name as well.
  await changeBooking(userId, id, { addOns })
  expect((await fetchInboxAppointment(userId, id))?.addOns).toMatchObject([{ name: 'Gloss' }])
})

test('a long list is read completely, without cancelled appointments and those of long ago', async () => {
  const { userId: user_id } = signedIn
  const row = { user_id, client: selectedClient.id, type: 'Service', start_time: '09:00', end_time: '10:00' }
  const inDays = (days: number) => formatDateForDB(addDays(new Date(), days))
  // One answer holds at most 1,000 rows, so the last of these 1,001 is lost unless the reading
  // goes on after the first answer. The other two rows must not appear: one is cancelled, the
  // other 40 days old.
  await sandbox.server
    .from('appointments')
    .insert([
      ...Array.from({ length: 1001 }, (_, n) => ({ ...row, date: inDays(n), confirmed: true })),
      { ...row, date: inDays(1), confirmed: true, status: 'cancelled' },
      { ...row, date: inDays(-40), confirmed: true },
    ])
    .throwOnError()
  const appointments = await fetchAppointments(user_id)
  // Also checks the order, one appointment a day from today on.
  expect(appointments.map(({ date }) => date)).toEqual(Array.from({ length: 1001 }, (_, n) => inDays(n)))
})

test('a failed read throws instead of showing a free day or no appointment', async () => {
  await book('10:00', '11:00')
  await fail('appointments')
  await expect(fetchAppointmentById(signedIn.userId, '1')).rejects.toThrow('Busy')
  await fail('appointments')
  await expect(fetchAppointments(signedIn.userId)).rejects.toThrow('Busy')
  await fail('appointments')
  // A booking must not go through either when its request for the appointments fails.
  await expect(book('10:30', '11:30')).rejects.toThrow('Busy')
})

test('a taken time is refused, but an open request or an adjoining appointment is not in the way', async () => {
  // Runs past midnight, so it takes the first half hour of the next day. The appointment from
  // 00:00 to 01:00 on the 15th must therefore be refused.
  await book('23:30', '00:30')
  const nextDay = { date: '2030-05-15', start_time: '00:00', end_time: '01:00' }
  await expect(book('', '', { appointment: nextDay })).rejects.toThrow(overlap)
  // Ends at 23:30, the minute the other one starts. Touching is not overlapping.
  await book('22:30', '23:30')

  // Has no `confirmed`, which makes it an open request. A booking for exactly the same hour is
  // accepted.
  const request = { user_id: signedIn.userId, client: selectedClient.id, type: 'Service', date: day }
  await signedIn.client
    .from('appointments')
    .insert({ ...request, start_time: '12:00', end_time: '13:00' })
    .throwOnError()
  await book('12:00', '13:00')
})

test('when two phones book the same time at once, one gets it and the other is told', async () => {
  // Which of the two wins is left to chance, so the race is run five times. In the first round
  // 10:00 to 10:45 and 10:30 to 10:50 share 15 minutes. The hours don't touch each other, so each
  // adds one appointment, five in all.
  for (const hour of [10, 11, 12, 13, 14]) {
    const both = await Promise.allSettled([
      book(`${hour}:00`, `${hour}:45`),
      book(`${hour}:30`, `${hour}:50`),
    ])
    // Exactly one refusal, and for the right reason: none would mean a double booking, two that
    // nobody got the time.
    expect(both.flatMap(one => (one.status === 'rejected' ? one.reason.message : []))).toEqual([overlap])
  }
  expect(await fetchAppointments(signedIn.userId, { from: day, to: day })).toHaveLength(5)
})

test('a booking that fails half-way leaves nothing behind', async () => {
  // The first service is valid and the second doesn't exist, so the failure comes from a part of
  // the booking. Neither the appointment nor its first service may remain.
  await expect(
    book('10:00', '11:00', { selectedService: [cut, { ...cut, service_id: 999_999 }] }),
  ).rejects.toThrow()
  expect(await fetchAppointments(signedIn.userId)).toEqual([])
})

test('sending a booking again changes the appointment instead of adding another', async () => {
  const draftKey = randomUUID()
  const { appointment } = await book('10:00', '11:00', { draftKey, addOns: [glossLine()] })
  const { client, userId: user_id } = signedIn
  const colour = { user_id, name: 'Colour' }
  const { data } = await client.from('services').insert(colour).select('service_id').single().throwOnError()
  const zoe = { p_phone_number: '15550002222', p_full_name: 'Zoe', p_email: '', p_notes: '' }
  const { data: other } = await client
    .rpc('add_client', { ...zoe, p_draft_key: randomUUID() })
    .single()
    .throwOnError()
  // `data` holds only an id, so the first entry still carries the name "Cut". That "Colour" is
  // expected below shows that the name is read from the stored service.
  const selectedService = [{ ...cut, ...data }, cut]
  // Overlaps the first version of itself between 10:30 and 11:00, which must not count as taken.
  // No add-ons are passed, so the earlier one has to go: a repeat replaces the whole booking.
  const again = await book('10:30', '12:00', {
    draftKey,
    selectedClient: { id: other.client_id },
    selectedService,
  })
  expect(again.appointment.id).toBe(appointment.id)
  expect(await fetchAppointments(user_id, { from: day })).toMatchObject([
    {
      start_time: '10:30:00',
      client: { full_name: 'Zoe' },
      service: { data: [{ name: 'Colour' }, { name: 'Cut' }] },
      addOns: [],
    },
  ])

  // Starts just when the repeated booking ends. Stretching that one to 12:30 would run into it, so
  // a known `draftKey` doesn't get round the check for overlaps.
  await book('12:00', '13:00')
  await expect(book('10:30', '12:30', { draftKey })).rejects.toThrow(overlap)
})

const time = { date: day, start_time: '10:00', end_time: '11:00' }

// Giving a cancelled appointment a time brings it back, even if that is the time it had. It was
// confirmed before, so it is confirmed again, and its notes stay.
test.each([
  ['its own time again', time, { status: 'active', status_step: 'confirmed', notes: 'Old' }],
  ['another time', { start_time: '10:30' }, { status: 'active', status_step: 'confirmed', notes: 'Old' }],
])('a cancelled appointment is given %s', async (_, changes, expected) => {
  const { appointment_id } = (await book('10:00', '11:00')).appointment
  const cancelled = { status: 'cancelled', status_step: 'cancelled', notes: 'Old' }
  const rows = signedIn.client.from('appointments')
  await rows.update(cancelled).eq('appointment_id', appointment_id).throwOnError()

  // No third argument here, so nothing is said about the status she last saw. With 'active' the
  // same change would be refused, as the next test shows.
  await updateAppointment(String(appointment_id), changes)
  const { data } = await rows.select().eq('appointment_id', appointment_id).single()
  expect(data).toMatchObject(expected)
})

test('what the client cancels while she has it open is neither moved nor changed, and stays cancelled', async () => {
  const { client, userId } = signedIn
  const id = String((await book('10:00', '11:00')).appointment.id)
  await client
    .from('appointments')
    .update({ status: 'cancelled' })
    .eq('appointment_id', Number(id))
    .throwOnError()
  const cancelled = 'was cancelled'
  // 'active' is the status she saw when she opened the appointment. The row says 'cancelled' by
  // now, so both ways of changing it must refuse and leave the time and the price of 46 alone.
  await expect(updateAppointment(id, { start_time: '10:30' }, 'active')).rejects.toThrow(cancelled)
  await expect(changeBooking(userId, id, { price: 90 }, 'active')).rejects.toThrow(cancelled)
  expect(await fetchAppointmentById(userId, id)).toMatchObject({
    status: 'cancelled',
    start_time: '10:00:00',
    price: 46,
  })
})

test.each(['<html>Welcome to our Wi-Fi</html>', 'All fine!'])(
  'after the unreadable answer "%s" nobody knows whether it was saved',
  async text => {
    const id = String((await book('10:00', '11:00')).appointment.id)
    // Taken before the spy is set, otherwise the replacement would call itself without end.
    const ask = globalThis.fetch
    // The request really reaches the sandbox and only the answer to the PATCH is swapped, as a
    // Wi-Fi login page would do. The change is saved, yet the caller can't know, so the message
    // must leave both open.
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
      const answer = await ask(address, init)
      return init?.method === 'PATCH' ? new Response(text) : answer
    })
    await expect(markAsPaid(id)).rejects.toThrow('may or may not have gone through')
  },
)

test('a cancelled request becomes a request again when it is moved', async () => {
  const { client, userId: user_id } = signedIn
  // Never confirmed, unlike the cancelled appointments further up. Moving it must bring back
  // 'requested', not 'confirmed'.
  const request = { user_id, client: selectedClient.id, type: 'Service', ...time, status: 'cancelled' }
  const added = client.from('appointments').insert({ ...request, status_step: 'cancelled' })
  const { data } = await added.select('appointment_id').single().throwOnError()
  const id = String(data.appointment_id)
  await updateAppointment(id, { start_time: '10:30' })
  expect(await fetchAppointmentById(user_id, id)).toMatchObject({
    status: 'active',
    status_step: 'requested',
    confirmed: false,
  })
})

test('a paid appointment stays paid when it is moved, and cannot be moved to a taken time', async () => {
  const id = String((await book('10:00', '11:00')).appointment.id)
  await book('12:00', '13:00')
  await markAsPaid(id)
  // Fits exactly between its old place and the appointment at 12:00. An end at 12:30 would cut
  // into that one, and the refused move must leave the end at 12:00.
  await updateAppointment(id, { start_time: '11:00', end_time: '12:00' })
  await expect(updateAppointment(id, { end_time: '12:30' })).rejects.toThrow(overlap)
  expect(await fetchAppointmentById(signedIn.userId, id)).toMatchObject({
    end_time: '12:00:00',
    paid: true,
    status_step: 'completed',
  })
})

// The last value tells whether the waiting notice stays. News of a confirmation is still due after
// a silent move, but a notice about an earlier move is dropped.
test.each([
  ['a confirmation', { event: 'confirmed', method: 'email' }, true],
  ['an earlier move', { event: 'rescheduled', method: 'both' }, false],
])('%s that the client has yet to hear of, after a move without a message', async (_, due, stays) => {
  const { appointment_id } = (await book('10:00', '11:00')).appointment
  const rows = signedIn.client.from('appointments')
  await rows.update({ due_notice: due }).eq('appointment_id', appointment_id).throwOnError()
  // The null asks for no message about this move.
  await updateAppointment(String(appointment_id), { start_time: '10:30', due_notice: null }, 'active')
  const { data } = await rows.select('start_time, due_notice').eq('appointment_id', appointment_id).single()
  expect(data).toEqual({ start_time: '10:30:00', due_notice: stays ? due : null })
})

test('an extended appointment keeps its price, and cannot run into the next one', async () => {
  const { userId } = signedIn
  const id = String((await book('10:00', '11:00', { addOns: [glossLine()] })).appointment.id)
  // An open request, as it has no `confirmed`. A new booking may lie over one, but an extension
  // may not.
  const request = { user_id: userId, client: selectedClient.id, type: 'Service', date: day }
  await signedIn.client
    .from('appointments')
    .insert({ ...request, start_time: '11:30', end_time: '12:00' })
    .throwOnError()
  // 90 minutes from 10:00 end at 11:30, the minute the request starts, which is allowed. The
  // longer visit still costs 46 and keeps its add-on.
  await changeBooking(userId, id, { duration: 90 })
  const changed = { end_time: '11:30:00', price: 46, addOns: [{ quantity: 2, price_cents: 800 }] }
  expect(await fetchAppointmentById(userId, id)).toMatchObject(changed)

  // One minute more ends at 11:31 and overlaps. The new price and the second service are sent
  // along to show that a refused change saves no part of itself.
  const further = { duration: 91, price: 1, service: { type: 'Service' as const, data: [cut, cut] } }
  await expect(changeBooking(userId, id, further)).rejects.toThrow(overlap)
  expect(await fetchAppointmentById(userId, id)).toMatchObject({ ...changed, service: { data: [cut] } })
})

test('when two phones extend and move appointments into the same time at once, one succeeds', async () => {
  const { userId } = signedIn
  // Booked one after the other, far apart, so that only the changes below compete.
  const [one, other] = [await book('10:00', '11:00'), await book('14:00', '15:00')]
  // Each change would be fine alone. Together, 10:00 to 11:30 and 11:15 to 12:15 share 15 minutes,
  // so one must be refused, whichever comes second.
  const both = await Promise.allSettled([
    changeBooking(userId, String(one.appointment.id), { duration: 90 }),
    updateAppointment(String(other.appointment.id), { start_time: '11:15', end_time: '12:15' }),
  ])
  expect(both.flatMap(each => (each.status === 'rejected' ? each.reason.message : []))).toEqual([overlap])
})

test("nobody changes another professional's appointment", async () => {
  // Keeps the first session, so the test can return to it and look at the appointment as its
  // owner.
  const owner = { ...signedIn }
  const id = String((await book('10:00', '11:00')).appointment.id)
  actAs(await sandbox.signIn('other@example.com'))
  // Someone else's appointment gives the same answer as one that is gone.
  await expect(markAsPaid(id)).rejects.toThrow('no longer exists')
  await expect(updateAppointment(id, { start_time: '10:30' })).rejects.toThrow('no longer exists')

  actAs(owner)
  expect(await fetchAppointmentById(owner.userId, id)).toMatchObject({ paid: false, notes: null })
})

// The values are the notes as she opened them, what she typed, what is stored by now, and what
// must be saved. Her changes are carried over to the stored text line by line. If she opened
// "Latex, Nuts" on two lines and took out "Nuts" while another phone added "Dye", then "Latex" and
// "Dye" remain. If both added a line, hers comes first.
test.each([
  ['nobody else wrote', 'Latex', 'Latex, nuts', 'Latex', 'Latex, nuts'],
  ['a reason was added', 'Latex', 'Latex, nuts', 'Latex\n\nReason: Ill', 'Latex, nuts\n\nReason: Ill'],
  ['a reason was added to what she takes out', 'Latex', '', 'Latex\n\nReason: Ill', 'Reason: Ill'],
  ['another phone was first', '', 'Latex', 'Bring photos', 'Latex\nBring photos'],
  ['another phone took them out', 'Latex', 'Latex, nuts', null, 'Latex, nuts'],
  ['she takes them out', 'Latex', '', 'Latex', null],
  ['an earlier try was saved, but its answer lost', '', 'Latex, nuts', 'Latex', 'Latex, nuts'],
  ['the same, and another phone added something', '', 'Latex', 'Latex, nuts', 'Latex, nuts'],
  ['the same, and she went on', 'Latex', 'Latex\nNuts\nDye', 'Latex\nNuts', 'Latex\nNuts\nDye'],
  ['she takes out a line, another phone adds one', 'Latex\nNuts', 'Latex', 'Latex\nNuts\nDye', 'Latex\nDye'],
  [
    'another phone added one in between',
    'Dye\nNuts',
    'Dye\nNuts\nTea',
    'Dye\nWax\nNuts',
    'Dye\nNuts\nTea\nWax',
  ],
  ['two phones added a line each', 'Latex', 'Latex\nNuts', 'Latex\nDye', 'Latex\nNuts\nDye'],
  [
    'another phone added a line that is there already',
    'Gel\nFree',
    'Gel\nFree\nTea',
    'Gel\nFree\nWax\nFree',
    'Gel\nFree\nTea\nWax\nFree',
  ],
  [
    'another phone added a blank line, and there is one already',
    'Gel\n\nWax',
    'Gel\n\nWax\nTea',
    'Gel\n\nWax\n\nDye',
    'Gel\n\nWax\nTea\n\nDye',
  ],
])('notes of a visit and about a client: %s', async (_, before, typed, meanwhile, saved) => {
  const { appointment } = await book('10:00', '11:00')
  const id = String(appointment.id)
  // Cancelled as well, to show that notes can still be saved then and that saving them doesn't
  // bring the appointment back.
  const cancelled = { notes: meanwhile, status: 'cancelled' }
  await sandbox.server
    .from('appointments')
    .update(cancelled)
    .eq('appointment_id', appointment.id)
    .throwOnError()
  // The second call finds the merged text already stored and must not add her lines again. It
  // still sends the old `before`, as a phone that never got the answer would.
  expect(await saveNotes(id, typed, before)).toBe(saved)
  // The answer was lost, so they are sent again.
  expect(await saveNotes(id, typed, before)).toBe(saved)
  expect(await fetchAppointmentById(signedIn.userId, id)).toMatchObject({ ...cancelled, notes: saved })

  // The same cases for the notes about a client. There, no notes are an empty text and not null,
  // hence the `?? ''` on both sides.
  const { client, userId } = signedIn
  await client
    .from('client_beautician')
    .update({ notes: meanwhile ?? '' })
    .eq('user_id', userId)
    .throwOnError()
  const saveThem = () => saveClientNotes(userId, selectedClient.id, typed, before)
  expect(await saveThem()).toBe(saved ?? '')
  expect(await saveThem()).toBe(saved ?? '')

  // A stranger can't write to the visit either, not even with an empty `before`.
  actAs(await sandbox.signIn('stranger@example.com'))
  await expect(saveNotes(id, 'Mine', '')).rejects.toThrow('no longer exists')
})

test('the payment of a visit is the latest one that is neither a deposit nor a fee', async () => {
  const { appointment } = await book('10:00', '11:00')
  const [id, user_id] = [String(appointment.id), signedIn.userId]
  // Without a payment the answer is null, not an error.
  expect(await findVisitPayment(user_id, id)).toBeNull()
  // The day sets `updated_at`, which decides what is latest.
  const payment = (type: string | null, day: number, paid = true) => ({
    user_id,
    appointment_id: appointment.id,
    type,
    paid,
    updated_at: `2030-05-${day}T10:00:00Z`,
  })
  const { data } = await sandbox.server
    .from('payments')
    .insert([
      payment('appointment', 14),
      payment(null, 15),
      payment('deposit', 16),
      payment('no-show', 17),
      payment('appointment', 18, false),
    ])
    .select('id')
    .throwOnError()
  // The one of the 15th, which has no type and so counts as a payment for the visit. Of the later
  // ones, the 16th is a deposit, the 17th a fee for not showing up, and the 18th is unpaid.
  expect(await findVisitPayment(user_id, id)).toBe(data[1]?.id)
})
