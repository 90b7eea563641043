/*
 * Checks the reads of payments and deposits against a sandbox that is opened once and shared by
 * all tests here. Each test signs in under an address of its own, inserts rows through
 * `sandbox.server` and reads them back with the functions under test. Together they cover which
 * rows belong in which list, how names and totals are filled in, reading more rows than come at
 * once, and failed reads.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { fetchOtherDeposits, fetchTransaction, fetchTransactions } from './transactions'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The task id gives each test a different address. `signedIn.userId` has to be read inside a
  // test, after this line has run.
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
})
afterAll(() => sandbox.close())

/** Adds a client. With a `full_name`, the client is also in her book. */
async function addClient(phone_number: string, full_name?: string) {
  const { server } = sandbox
  const { data } = await server
    .from('client_info')
    .insert({ phone_number, full_name: 'Her own name', email: 'own@example.com' })
    .select('client_id')
    .single()
    .throwOnError()
  const client = data.client_id
  // Compares with undefined, so an empty name would still put the client in her book.
  if (full_name !== undefined) {
    await server
      .from('client_beautician')
      .insert({ user_id: signedIn.userId, client, full_name })
      .throwOnError()
  }
  return client
}

/**
 * Every booking has the same hours and notes; only the client and the date differ.
 */
async function book(client: number, date: string) {
  const { server } = sandbox
  const user_id = signedIn.userId
  const booking = {
    user_id,
    client,
    date,
    start_time: '10:00',
    end_time: '11:00',
    type: 'Package',
    notes: 'Quiet',
  }
  const { data } = await server
    .from('appointments')
    .insert(booking)
    .select('appointment_id')
    .single()
    .throwOnError()
  return data.appointment_id
}

test('payments come with the visit and the client, and each deposit is in one of the two lists', async () => {
  const { server } = sandbox
  const { userId } = signedIn
  const mia = await addClient('14155550100', 'Mia')
  const stranger = await addClient('14155550101')
  const visit = await book(mia, '2026-03-14')
  const other = await book(mia, '2026-03-15')
  const old = await book(mia, '2026-03-16')
  const marked = await book(mia, '2026-03-17')
  const { data: bundle } = await server
    .from('packages')
    .insert({ user_id: userId, name: 'Fresh Start' })
    .select('package_id')
    .single()
    .throwOnError()
  await server
    .from('appointment_services')
    .insert({ appointment_id: visit, package_id: bundle.package_id })
    .throwOnError()

  // `day` ends both the id and the date, so it needs two digits to give a valid UUID. `more` comes
  // last and can override any default, such as `paid` or `user_id`.
  const pay = (day: number, more: object) => ({
    id: `00000000-0000-4000-8000-0000000000${day}`,
    user_id: userId,
    paid: true,
    amount: 2500,
    updated_at: `2026-03-${day}T12:00:00Z`,
    ...more,
  })
  // Days 18 and 14 are unpaid and day 15 belongs to another user, which leaves 20, 19, 17 and 16
  // for the list. `defaultToNull: false` lets columns that a row leaves out take the database's
  // default instead of null.
  const { data: payments } = await server
    .from('payments')
    .insert(
      [
        pay(20, {
          client_id: mia,
          appointment_id: visit,
          tip_amount: 500,
          total_amount: 3000,
          payment_link: 'x',
        }),
        pay(19, { client_id: mia, appointment_id: visit, type: 'deposit' }),
        pay(18, { client_id: mia, appointment_id: other, type: 'deposit', paid: false }),
        pay(17, { client_id: stranger, total_amount: 0 }),
        pay(16, { client_id: null }),
        pay(15, { user_id: 'somebody else' }),
        pay(14, { client_id: mia, appointment_id: marked, type: 'deposit', paid: false }),
      ],
      { defaultToNull: false },
    )
    .select('id')
    .throwOnError()
  // The first deposit has a paid payment, so it already counts as a transaction. The other three
  // belong in the second list: one only requested, one completed without a payment, and one marked
  // paid although its payment is not.
  await server
    .from('deposits')
    .insert([
      { appointment_id: visit, payment_id: payments[1]?.id, amount: 2500, status: 'paid' },
      { appointment_id: other, payment_id: payments[2]?.id, amount: 2500, status: 'requested' },
      { appointment_id: old, payment_id: null, amount: 1000, status: 'completed' },
      { appointment_id: marked, payment_id: payments[6]?.id, amount: 2500, status: 'paid' },
    ])
    .throwOnError()

  const paid = await fetchTransactions(userId)
  // A missing total falls back to the amount, as on day 19, but a total of 0 stays 0. The client
  // of day 17 has a name of her own, yet counts as a walk-in because she isn't in the book.
  expect(
    paid.map(({ updated_at, client_name, total_amount }) => [
      updated_at.slice(8, 10),
      client_name,
      total_amount,
    ]),
  ).toEqual([
    ['20', 'Mia', 3000],
    ['19', 'Mia', 2500],
    ['17', 'Walk-in Client', 0],
    ['16', 'Walk-in Client', 2500],
  ])
  expect(paid[0]).toMatchObject({
    service_name: 'Fresh Start',
    appointment_id: visit,
    appointment_date: '2026-03-14',
    notes: 'Quiet',
    client_phone: '14155550100',
    client_email: 'own@example.com',
    tip_amount: 500,
    payment_link: 'x',
  })
  expect(await fetchTransactions(userId, 1)).toEqual(paid.slice(0, 1))

  const deposits = await fetchOtherDeposits(userId)
  expect(deposits.map(one => [one.appointment_id, one.paid, one.client_name])).toEqual(
    expect.arrayContaining([
      [other, false, 'Mia'],
      [old, true, 'Mia'],
      [marked, true, 'Mia'],
    ]),
  )
  // `arrayContaining` ignores order and extra entries, so the length rules out a fourth deposit.
  expect(deposits).toHaveLength(3)

  const [first] = paid
  if (!first) throw new Error('There is no payment.')
  expect(await fetchTransaction(userId, first)).toEqual(first)
  for (const one of deposits) expect(await fetchTransaction(userId, one)).toEqual(one)
  // This is the payment of day 15, which must not be found for this user even by its id.
  const foreign = { kind: 'payment', id: payments[5]?.id ?? '' } as const
  expect(await fetchTransaction(userId, foreign)).toBeNull()
})

test('more payments than come at once are all there, newest first, even if many are of the same moment', async () => {
  const { userId: user_id } = signedIn
  // Makes three groups of 700 whose times differ only in the sixth decimal: n = 699 ends in 0, n =
  // 700 in 1 and n = 1400 in 2. A JavaScript `Date` would see them all as equal.
  const payments = Array.from({ length: 2_100 }, (_, n) => ({
    user_id,
    amount: n,
    paid: true,
    updated_at: `2026-03-14T12:00:00.12345${Math.floor(n / 700)}Z`,
  }))
  await sandbox.server.from('payments').insert(payments).throwOnError()
  const read = await fetchTransactions(user_id)
  // Counts distinct ids, so a payment skipped or repeated between two reads shows up.
  expect(new Set(read.map(({ id }) => id)).size).toBe(2_100)
  // Checks only the order of the groups, 2 before 1 before 0, because the order within one moment
  // is left open.
  expect(read.map(({ amount }) => Math.floor(amount / 700))).toEqual(
    payments.map((_, n) => 2 - Math.floor(n / 700)),
  )
})

test('a failed read throws instead of returning an empty list', async () => {
  const fail = { status: 500, body: { message: 'Busy' } }
  // Each failure names the path of one table and is set up just before the read that should meet
  // it.
  await sandbox.post('/sandbox/next', { path: '/rest/v1/payments', ...fail })
  await expect(fetchTransactions(signedIn.userId)).rejects.toThrow('Busy')
  await sandbox.post('/sandbox/next', { path: '/rest/v1/deposits', ...fail })
  await expect(fetchOtherDeposits(signedIn.userId)).rejects.toThrow('Busy')
})
