import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { cents } from '@/utils/money'
import { type AppointmentRecord, fetchAppointmentById } from './appointments'
import { chargeDeposit, chargeFee, fetchAttempts } from './charges'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  const user_id = signedIn.userId
  const account = { user_id, account_id: `acct_${user_id}`, charges_enabled: true }
  await sandbox.server.from('stripe_accounts').insert(account).throwOnError()
  const policy = { user_id, deposit_enabled: true, noshow_enabled: true, cancellation_enabled: true }
  await sandbox.server.from('policies').insert(policy).throwOnError()
})
afterAll(() => sandbox.close())

/** Books a service for $60.00. Her policies charge half of that. */
async function book(full_name = 'Ana Ruiz'): Promise<AppointmentRecord> {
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
  return (await fetchAppointmentById(user_id, String(data.appointment_id))) as AppointmentRecord
}

const half = cents(3000)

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

const payments = async () =>
  (await signedIn.client.from('payments').select('type, amount, paid').throwOnError()).data

const next = (answer: object) => sandbox.post('/sandbox/next', answer)

test.each(Object.keys(kinds) as Kind[])('a %s is charged once, even if the answer is lost', async kind => {
  const appointment = await book()
  await next({ path: kinds[kind].path, drop: true })
  expect(await charge(kind, appointment)).toBe('charged')
  expect(await charge(kind, appointment)).toBe('paidBefore')
  expect(await payments()).toEqual([{ type: kind, amount: 3000, paid: true }])
  expect(await statusOf(appointment)).toBe(kinds[kind].then)
})

test.each(Object.keys(kinds) as Kind[])(
  'a declined card changes nothing, but leaves one link: %s',
  async kind => {
    const appointment = await book('Dora Declined')
    await charge(kind, appointment)
    const failed = await charge(kind, appointment)
    expect(failed).toMatchObject({ isTried: true, reason: 'Your card was declined.', emailSkipped: true })
    expect(await statusOf(appointment)).toBe('active')
    const { paymentUrl } = failed as { paymentUrl: string }
    const attempts = await fetchAttempts(signedIn.userId, appointment.id, kind)
    expect(attempts).toEqual({ isPaid: false, unpaid: { paid: false, payment_link: paymentUrl } })
    expect(await payments()).toHaveLength(1)
  },
)

test('nothing is charged if it is unclear what has already been paid', async () => {
  const appointment = await book()
  await next({ path: '/rest/v1/payments', status: 500, body: { message: 'Busy' } })
  await expect(charge('no-show', appointment)).rejects.toThrow('Busy')
  await next({ path: '/rest/v1/appointments', status: 500, body: { message: 'Busy' } })
  await expect(charge('deposit', appointment)).rejects.toThrow('Busy')
  expect(await payments()).toEqual([])
})

test('a fee is not charged again if only marking the appointment failed', async () => {
  const appointment = await book()
  await next({ path: '/rest/v1/appointments', status: 500, body: { message: 'Busy' } })
  await expect(charge('no-show', appointment)).rejects.toMatchObject({ reason: 'feePaid' })
  expect(await charge('no-show', appointment)).toBe('paidBefore')
  expect(await statusOf(appointment)).toBe('no-show')
  expect(await payments()).toHaveLength(1)
})
