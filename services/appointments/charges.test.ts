/*
 * Runs the charging of deposits and fees, and the marking of visits, against a sandbox server
 * instead of mocked functions. A test books a visit, may queue an answer for a coming request with
 * `next`, and then calls the charge or mark under test. It checks three things that must agree:
 * what the call returned or threw, the rows in `payments`, and the status of the visit when it is
 * read again. The sandbox is shared by all tests, while the signed-in account changes before each
 * one. The last group checks that a visit keeps its booked price after the menu has changed, and
 * that the fee follows that price.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { accountIdOf } from '@/sandbox/stripe/account-id'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { cents } from '@/utils/money'
import {
  type AppointmentRecord,
  type BookedService,
  fetchAppointmentById,
  markAppointmentAsLateCancellation,
  markAppointmentAsNoShowOnly,
  markAsPaid,
} from './appointments'
import { changeBooking } from './booking'
import { chargeDeposit, chargeFee, fetchAttempts } from './charges'
import { fetchInboxAppointment } from './inbox'

// Vitest lifts these calls above the imports, so the modules under test already get the
// replacements when they load. Settings, session and supabase all come from the module that also
// exports `signedIn` and `actAs`, which is how a switch of account reaches the app's own code.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
// The id of the task makes the address unique to a test. Nothing is deleted between tests, so the
// new account is what keeps rows of earlier tests out of the expected counts.
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const user_id = signedIn.userId
  const account = { user_id, account_id: accountIdOf(user_id), charges_enabled: true }
  await sandbox.server.from('stripe_accounts').insert(account).throwOnError()
  // Turns on all three kinds of charge, so that one setup serves every entry of `kinds`.
  const policy = { user_id, deposit_enabled: true, noshow_enabled: true, cancellation_enabled: true }
  await sandbox.server.from('policies').insert(policy).throwOnError()
})
afterAll(() => sandbox.close())

/** Books a service for $60.00. Her policies charge half of that. */
async function book(full_name = 'Ana Ruiz'): Promise<AppointmentRecord> {
  // Rows are inserted directly, without `handleAppointmentSubmit`, so no overlap check of the app
  // runs here. The time is fixed and confirmed, and confirmed appointments may not overlap: call
  // this once per test.
  const { server } = sandbox
  const user_id = signedIn.userId
  const { data: client } = await server
    .from('client_info')
    .insert({ full_name })
    .select()
    .single()
    .throwOnError()
  const service = { user_id, name: 'Cut', price: 60 }
  const { data: cut } = await server.from('services').insert(service).select().single().throwOnError()
  const time = { date: '2030-05-14', start_time: '10:00', end_time: '11:00', confirmed: true }
  const row = { ...time, user_id, client: client.client_id, type: 'Service' }
  const { data } = await server.from('appointments').insert(row).select().single().throwOnError()
  const line = { appointment_id: data.appointment_id, service_id: cut.service_id }
  await server.from('appointment_services').insert(line).throwOnError()
  // Read back the way the app does it, so that tests pass on a record as a screen would hold it.
  // It also goes stale like one when the row changes later.
  return (await fetchAppointmentById(user_id, String(data.appointment_id))) as AppointmentRecord
}

/**
 * Half of $60.00, in cents.
 */
const half = cents(3000)

/**
 * `path` is the request that carries out the charge, and so the one to disturb. `then` is the
 * status after a successful charge: a deposit leaves the visit active, and a late cancellation is
 * stored as plain `cancelled`.
 */
const kinds = {
  deposit: { path: '/stripe/deposit-payment-link', then: 'active' },
  'no-show': { path: '/stripe/fee-payment', then: 'no-show' },
  'late-cancellation': { path: '/stripe/fee-payment', then: 'cancelled' },
}
type Kind = keyof typeof kinds

const charge = (kind: Kind, appointment: AppointmentRecord) =>
  kind === 'deposit' ? chargeDeposit(appointment, half) : chargeFee(kind, appointment, half, 'percentage')

const statusOf = async ({ id }: AppointmentRecord) =>
  (await fetchAppointmentById(signedIn.userId, id))?.status

/**
 * Has no filter by user and relies on the signed-in client seeing only its own rows.
 */
const payments = async () =>
  (await signedIn.client.from('payments').select('type, amount, paid').throwOnError()).data

/**
 * Queues an answer for a coming request to `path`; several for one path are used in order. With
 * `drop` the request still takes effect and only its real answer is missing, whereas an error
 * without `drop` means that nothing was done. Queue it after `book`, which reads appointments
 * itself and could use it up.
 */
const next = (answer: object) => sandbox.post('/sandbox/next', answer)

const busy = { status: 500, body: { message: 'Busy' } }

describe.each<[string, object]>([
  ['is lost', {}],
  ['says nothing', { body: {} }],
  ['is an error', busy],
])('if the answer %s', (_, answer) =>
  test.each(Object.keys(kinds) as Kind[])('a %s is charged once, and counts', async kind => {
    const appointment = await book()
    await next({ path: kinds[kind].path, drop: true, ...answer })
    // The payment went through although its answer never arrived, so the charge has to find that
    // out by itself. The second call must then find the same payment and not add another.
    expect(await charge(kind, appointment)).toBe('charged')
    expect(await charge(kind, appointment)).toBe('paidBefore')
    expect(await payments()).toEqual([{ type: kind, amount: 3000, paid: true }])
    expect(await statusOf(appointment)).toBe(kinds[kind].then)
  }),
)

test('after an error a charge has failed if nothing was paid, and is unclear if that cannot be read', async () => {
  const appointment = await book()
  await next({ path: kinds['no-show'].path, ...busy })
  await expect(charge('no-show', appointment)).rejects.toMatchObject({ kind: 'broken', message: 'Busy' })

  await next({ path: kinds['no-show'].path, drop: true, ...busy })
  // Only the second read fails.
  await next({ path: '/rest/v1/payments' })
  // The first read, before the charge, has to succeed or nothing would be charged at all. This one
  // hits the read after the error, which should tell whether the money has moved.
  await next({ path: '/rest/v1/payments', ...busy })
  await expect(charge('no-show', appointment)).rejects.toMatchObject({ kind: 'unanswered' })
  // The dropped request did pay, so trying again finds that payment. The one row also shows that
  // the first attempt, with the plain error, left nothing behind.
  expect(await charge('no-show', appointment)).toBe('paidBefore')
  expect(await payments()).toHaveLength(1)
})

test.each(Object.keys(kinds) as Kind[])(
  'a declined card changes nothing, but leaves one link: %s',
  async kind => {
    // This client's name is what makes the sandbox decline the card.
    const appointment = await book('Dora Declined')
    await charge(kind, appointment)
    // The second attempt must reuse the unpaid row and its link, hence one payment at the end.
    // `book` stores no email address, so there is nowhere to send the link.
    const failed = await charge(kind, appointment)
    expect(failed).toMatchObject({ isTried: true, reason: 'Your card was declined.', emailSkipped: true })
    expect(await statusOf(appointment)).toBe('active')
    const { paymentUrl } = failed as { paymentUrl: string }
    const attempts = await fetchAttempts(signedIn.userId, appointment.id, kind)
    expect(attempts).toEqual({ unpaid: { type: kind, paid: false, payment_link: paymentUrl } })
    expect(await payments()).toHaveLength(1)
  },
)

test('nothing is charged if it is unclear what has already been paid', async () => {
  const appointment = await book()
  await next({ path: '/rest/v1/payments', ...busy })
  await expect(charge('no-show', appointment)).rejects.toThrow('Busy')
  // The deposit is stopped by a failing read of the appointment, the fee above by one of the
  // payments.
  await next({ path: '/rest/v1/appointments', ...busy })
  await expect(charge('deposit', appointment)).rejects.toThrow('Busy')
  expect(await payments()).toEqual([])
})

test('a fee is not charged again if only marking the appointment failed', async () => {
  const appointment = await book()
  await next({ path: '/rest/v1/appointments', ...busy })
  await expect(charge('no-show', appointment)).rejects.toMatchObject({ reason: 'feePaid' })
  // Finds the fee already paid, charges nothing, and makes up for the marking that failed.
  expect(await charge('no-show', appointment)).toBe('paidBefore')
  expect(await statusOf(appointment)).toBe('no-show')
  expect(await payments()).toHaveLength(1)
})

test.each([
  [
    'moved',
    { start_time: '15:00', end_time: '16:00' },
    'This appointment was moved to Tuesday, May 14, 2030 at 3:00 PM.',
  ],
  ['paid', { paid: true }, 'This appointment has already been paid.'],
  ['cancelled', { status: 'cancelled' }, 'This appointment was cancelled.'],
])(
  'a visit that was %s elsewhere is neither charged as a no-show nor marked as one',
  async (_, change, why) => {
    const seen = await book()
    const row = sandbox.server.from('appointments')
    await row.update(change).eq('appointment_id', Number(seen.id)).throwOnError()
    const { id, date, start_time, status } = seen
    // `mark` only updates a row that still has the date, start time and paid state she saw, and an
    // allowed status. Each change breaks one of these, so no row matches, and a second read
    // supplies the reason.
    await expect(markAppointmentAsNoShowOnly(id, { date, start_time, status })).rejects.toThrow(why)
    await expect(charge('no-show', seen)).rejects.toMatchObject({ kind: 'conflict' })
    expect(await payments()).toEqual([])
    expect(await statusOf(seen)).not.toBe('no-show')
  },
)

test('nobody says that credits stay with her when the client has withdrawn and got them back', async () => {
  const { id } = await book()
  const withdrawn = { status: 'cancelled', paid: false }
  await sandbox.server.from('appointments').update(withdrawn).eq('appointment_id', Number(id)).throwOnError()
  // `cancelled` is among the statuses allowed here, so only `paid` stops the update: she saw true,
  // and false is stored. Without it `mark` would assume false, match the row and succeed.
  const seen = { status: 'active', paid: true }
  await expect(markAppointmentAsLateCancellation(id, seen)).rejects.toThrow('changed in the meantime')
})

test('there is one fee a visit, and a cancelled visit that is paid by hand stays cancelled', async () => {
  const appointment = await book()
  await charge('late-cancellation', appointment)
  await expect(charge('no-show', appointment)).rejects.toThrow(
    'A fee for this appointment has already been paid.',
  )
  expect(await payments()).toHaveLength(1)
  await expect(markAsPaid(appointment.id, 'active')).rejects.toThrow('This appointment was cancelled.')
  // Passing the stored status lets the row match, and `status_step` is then left alone. With
  // `active` it would be set to `completed`.
  await markAsPaid(appointment.id, 'cancelled')
  const now = await fetchAppointmentById(signedIn.userId, appointment.id)
  expect(now).toMatchObject({ paid: true, status: 'cancelled', status_step: 'cancelled' })
})

test('what the client has paid counts towards the price, but fees and tips do not', async () => {
  const { id } = await book()
  const pay = (type: string, amount: number, paid = true) => ({ type, amount, paid, tip_amount: 100 })
  const rows = [
    pay('deposit', 2000),
    pay('appointment', 500),
    pay('no-show', 900),
    pay('appointment', 700, false),
  ]
  await sandbox.server
    .from('payments')
    .insert(rows.map(row => ({ ...row, user_id: signedIn.userId, appointment_id: Number(id) })))
    .throwOnError()
  const now = await fetchAppointmentById(signedIn.userId, id)
  // 2000 + 500 = 2500: the no-show fee, the unpaid 700 and the tips of 100 are left out. No
  // deposit was saved with the visit, so the one shown here is derived from the payments.
  expect(now).toMatchObject({ received: 2500, deposit: { paid: true, amount: 2000 } })
  expect(await fetchInboxAppointment(signedIn.userId, id)).toMatchObject({
    deposit: { paid: true, amount: 2000 },
  })
})

describe.each([
  ['she deletes', false],
  ['her school deletes', true],
])('what %s from the menu', (_, isStudent) => {
  const kept = { name: 'Silk press', price: 45.5, duration: 75 }
  const read = async (id: string) => (await fetchAppointmentById(signedIn.userId, id)) as AppointmentRecord

  /** Books what the menu calls this for $45.50. Then its price is raised, and it is deleted there. */
  async function bookDeleted(table: 'services' | 'packages') {
    const { server } = sandbox
    const me = signedIn
    // The school signs in without `actAs`, so the app's calls still run as her.
    const owner = isStudent ? await sandbox.signIn(`school-of-${table}@example.com`) : me
    const school = isStudent ? `School of ${table}` : null
    if (school)
      await server.from('students').insert({ user_id: me.userId, school_name: school }).throwOnError()
    const entry = { user_id: owner.userId, name: 'Silk press', price: 45.5, duration: 75, school }
    const { data } = await server.from(table).insert(entry).select().single().throwOnError()
    const { id } = await book()
    const booked =
      'package_id' in data ? { p_package_id: data.package_id } : { p_service_ids: [data.service_id] }
    await me.client.rpc('change_booking', { p_appointment_id: Number(id), ...booked }).throwOnError()
    const onMenu = { user_id: owner.userId, name: entry.name }
    await owner.client.from(table).update({ price: 100, duration: 90 }).match(onMenu).throwOnError()
    // Checked while the entry still exists at $100 and 90 minutes, so the price must come from the
    // line of the appointment. `flat` lets one check serve both a list of services and a single
    // package.
    expect([(await read(id)).service.data].flat()).toMatchObject([kept])
    const inbox = await fetchInboxAppointment(me.userId, id)
    expect([inbox?.service.data].flat()).toMatchObject([kept])
    await owner.client.from(table).delete().match(onMenu).throwOnError()
    return id
  }

  test('stays in a visit with its price, also beside another service, and a fee goes by it', async () => {
    const id = await bookDeleted('services')
    const { service } = await read(id)
    expect(service).toMatchObject({ type: 'Service', data: [kept] })
    expect((await fetchInboxAppointment(signedIn.userId, id))?.service).toMatchObject({ data: [kept] })

    const { data: cut } = await signedIn.client
      .from('services')
      .select()
      .eq('name', 'Cut')
      .single()
      .throwOnError()
    // The deleted service now has a negative id that names its line in the appointment, and that
    // id is sent back along with the ordinary one of the other service.
    const both = { type: 'Service' as const, data: [...(service.data as BookedService[]), cut] }
    await changeBooking(signedIn.userId, id, { service: both })
    // As after a lost answer.
    await changeBooking(signedIn.userId, id, { service: both })
    expect((await read(id)).service).toMatchObject({ data: [kept, { name: 'Cut' }] })
    await changeBooking(signedIn.userId, id, { service })
    // Compares the id too, so the line must have survived both changes and not been replaced by a
    // new one.
    expect((await read(id)).service).toEqual(service)

    // Half of the booked $45.50. Half of the raised price would be 5000.
    expect(await chargeFee('no-show', await read(id), cents(2275), 'percentage')).toBe('charged')
  })

  test('stays the package of a visit, with its price', async () => {
    const id = await bookDeleted('packages')
    const { service } = await read(id)
    expect(service).toMatchObject({ type: 'Package', data: { ...kept, services: [] } })
    expect((await fetchInboxAppointment(signedIn.userId, id))?.service).toMatchObject({ data: kept })
    expect(await chargeFee('no-show', await read(id), cents(2275), 'percentage')).toBe('charged')
  })
})
