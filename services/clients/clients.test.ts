/*
 * Runs the client book functions against a sandbox with two signed-in professionals, Ana and Bea.
 * The modules for settings, session and data service are all replaced by the one that also exports
 * `actAs`, so a call to `actAs` decides whose book the functions work on. Each test begins with a
 * reset sandbox, fresh sign-ins and Ana as the current user. Where a test needs a state that these
 * functions can't produce, it writes to the tables directly, through `sandbox.server` or Ana's own
 * client.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { fetchAppointmentById } from '../appointments/appointments'
import { fetchInboxAppointment } from '../appointments/inbox'
import { confirmAppointment } from '../appointments/request-confirmation'
import { countClients } from '../money/analytics'
import {
  addClient,
  fetchClient,
  fetchClientHistory,
  fetchClients,
  removeClient,
  saveClientNotes,
  setClientBlocked,
  updateClient,
} from './clients'
import { importContacts } from './import'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

/**
 * The form in which `mia.phone` is stored: digits only, with the country code 1 in front.
 */
const number = '15550001111'
const mia = { full_name: 'Mia', phone: '(555) 000-1111', email: '', notes: 'Oat milk' }

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let ana: typeof signedIn
let bea: typeof signedIn

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await sandbox.post('/sandbox/reset', {})
  ana = await sandbox.signIn('ana@example.com')
  bea = await sandbox.signIn('bea@example.com')
  actAs(ana)
})
afterAll(() => sandbox.close())

/** Does something as one of the two professionals. */
function as<Result>(who: typeof signedIn, work: (userId: string) => Promise<Result>): Promise<Result> {
  // This stays in force when `work` is done. A test that goes on without `as` has to call `actAs`
  // itself if the other one was last.
  actAs(who)
  return work(who.userId)
}

/**
 * Fails the test unless the book has exactly one entry. The type still allows for undefined, which
 * is why callers fall back to an id of 0.
 */
const onlyClient = async (userId: string) => {
  const clients = await fetchClients(userId)
  expect(clients).toHaveLength(1)
  return clients[0]
}

test('two professionals can have the same client, and neither sees what the other wrote', async () => {
  expect(await as(ana, userId => addClient(userId, mia, randomUUID()))).toMatchObject({ is_new: true })
  const other = { ...mia, full_name: 'Mrs Sommer', email: 'mia@example.com', notes: 'Pays cash' }
  expect(await as(bea, userId => addClient(userId, other, randomUUID()))).toMatchObject({ is_new: true })
  // Same phone number, but another name and a new key: the entry counts as known, and the check of
  // `theirs` below shows that it still says Mrs Sommer.
  expect(await as(bea, userId => addClient(userId, mia, randomUUID()))).toMatchObject({ is_new: false })

  const hers = await as(ana, onlyClient)
  const theirs = await as(bea, onlyClient)
  // The id is taken from Ana's entry and expected in Bea's as well, which proves that both books
  // point to the same client.
  const shared = { client_id: hers?.client_id, phone_number: number, blocked: false }
  expect(hers).toMatchObject({ ...shared, full_name: 'Mia', email: null, notes: 'Oat milk' })
  expect(theirs).toMatchObject({
    ...shared,
    full_name: 'Mrs Sommer',
    email: 'mia@example.com',
    notes: 'Pays cash',
  })

  const id = shared.client_id ?? 0
  await as(bea, userId => setClientBlocked(userId, id, true))
  await as(bea, userId => removeClient(userId, id))
  expect(await as(bea, fetchClients)).toEqual([])
  // Compares the whole entry with the one read before, so a block or removal by Bea that reached
  // Ana's book would show in any field.
  expect(await as(ana, onlyClient)).toEqual(hers)
  expect(await as(bea, userId => addClient(userId, other, randomUUID()))).toMatchObject({ is_new: true })
})

test('an edit only changes her own book, and her e-mail address for a client goes before theirs', async () => {
  await addClient(ana.userId, { ...mia, email: 'typo@example.com' }, randomUUID())
  const { client_id: id = 0 } = (await onlyClient(ana.userId)) ?? {}
  // Puts an address into the shared row, as if the client had entered it. Ana's own one, with the
  // typo, is in her link to the client.
  await sandbox.server.from('client_info').update({ email: 'own@example.com' }).eq('client_id', id)
  await expect(as(bea, userId => updateClient(userId, id, { full_name: '' }))).rejects.toThrow()
  await expect(as(bea, userId => saveClientNotes(userId, id, '', 'Oat milk'))).rejects.toMatchObject({
    kind: 'gone',
  })
  expect(await as(bea, userId => fetchClient(userId, id))).toBeNull()
  // Without a link no row is updated. Here that gives false, whereas `updateClient` and
  // `saveClientNotes` throw.
  expect(await as(bea, userId => setClientBlocked(userId, id, true))).toBe(false)

  actAs(ana)
  await updateClient(ana.userId, id, { email: 'mia@example.com' })
  const client = { client_id: id, phone_number: number, full_name: 'Mia', notes: 'Oat milk', blocked: false }
  // `fetchClient` starts from the client and `fetchClients` from the link, so the order of
  // precedence is checked through both queries.
  expect(await fetchClient(ana.userId, id)).toMatchObject({ ...client, email: 'mia@example.com' })
  expect(await onlyClient(ana.userId)).toMatchObject({ ...client, email: 'mia@example.com' })
  await updateClient(ana.userId, id, { email: '' })
  expect(await onlyClient(ana.userId)).toMatchObject({ email: '', notes: 'Oat milk' })
})

test.each(['by hand', 'by import', 'by "Confirm"'])(
  'a client whom she has removed is still known, and comes back %s as blocked as before',
  async way => {
    const { userId } = ana
    const email = 'mia@example.com'
    const { client_id: id } = await addClient(userId, { ...mia, email }, randomUUID())
    const request = { user_id: userId, client: id, type: 'Service', date: '2030-05-14' }
    // The visit is needed twice: to show that it keeps the name, address and block after the
    // removal, and as the request that is confirmed in the third case.
    const { data: visit } = await ana.client
      .from('appointments')
      .insert({ ...request, start_time: '09:00', end_time: '10:00' })
      .select('appointment_id')
      .single()
      .throwOnError()
    await setClientBlocked(userId, id, true)
    await removeClient(userId, id)

    expect(await fetchClients(userId)).toEqual([])
    expect(await countClients(userId)).toBe(0)
    const visitId = String(visit.appointment_id)
    expect(await fetchAppointmentById(userId, visitId)).toMatchObject({
      client: { full_name: 'Mia', email, blocked: true },
    })
    const gone = { kind: 'gone' }
    // Both need an entry that isn't removed. A change to a removed one has to fail visibly instead
    // of being saved where she can't see it.
    await expect(updateClient(userId, id, { full_name: 'Mia S.' })).rejects.toMatchObject(gone)
    await expect(saveClientNotes(userId, id, 'Late', '')).rejects.toMatchObject(gone)

    if (way === 'by hand') {
      // `mia` has an empty address here, yet the check at the end expects the earlier one: coming
      // back doesn't overwrite what was kept.
      expect(await addClient(userId, { ...mia, notes: '' }, randomUUID())).toMatchObject({ is_new: true })
    } else if (way === 'by import') {
      const options = { signal: new AbortController().signal, onProgress() {} }
      await importContacts(userId, [{ id: '1', name: 'Mia', phoneNumber: mia.phone }], options)
    } else {
      const asked = await fetchInboxAppointment(userId, visitId)
      if (!asked) throw new Error('The request is missing in the inbox.')
      await confirmAppointment(asked, userId)
    }
    // Name, address and block have outlived the removal. The notes haven't: `removeClient` empties
    // them, so "Oat milk" is gone in all three cases.
    expect(await onlyClient(userId)).toMatchObject({
      client_id: id,
      full_name: 'Mia',
      email,
      blocked: true,
      notes: '',
    })
  },
)

test('a long client book is read completely, sorted by name, with one request for each page', async () => {
  // The names run down from "Client 2000" to "Client 0001", so that the order of entry isn't
  // already the expected one.
  const people = Array.from({ length: 2000 }, (_, n) => `Client ${String(2000 - n).padStart(4, '0')}`)
  // 2001 clients in total, one more than two full pages hold. They are inserted in portions of at
  // most 1000, because the ids of a larger one wouldn't all come back from the `select`.
  for (const names of [people.slice(0, 1000), people.slice(1000), [null]]) {
    const { data } = await sandbox.server
      .from('client_info')
      .insert(names.map(() => ({ email: null })))
      .select('client_id')
      .throwOnError()
    const rows = data.map(({ client_id }, n) => ({
      user_id: ana.userId,
      client: client_id,
      full_name: names[n] ?? null,
    }))
    await sandbox.server.from('client_beautician').insert(rows).throwOnError()
  }

  const requests = vi.spyOn(globalThis, 'fetch')
  const clients = await fetchClients(ana.userId)
  // The count of 2001 gives three pages, starting at 0, 1000 and 2000. Only calls to the data
  // service are counted. The spy still lets them through.
  expect(requests.mock.calls.filter(([address]) => String(address).includes('/rest/'))).toHaveLength(3)
  // The client without a name in either table reads as an empty string and comes first.
  expect(clients.map(({ full_name }) => full_name)).toEqual(['', ...[...people].reverse()])

  const path = '/rest/v1/client_beautician'
  // The first page is read alone, and the other two only after it. This entry lets that one
  // through, so that the error queued next hits a later page. The whole read must then fail,
  // because a book with a gap would look complete.
  await sandbox.post('/sandbox/next', { path, delay_ms: 1 })
  await sandbox.post('/sandbox/next', { path, status: 500, body: { message: 'Busy' } })
  await expect(fetchClients(ana.userId), 'with a page missing').rejects.toThrow('Busy')
})

test('the history has everything that was booked, the latest first', async () => {
  await addClient(ana.userId, mia, randomUUID())
  const { client_id = 0 } = (await onlyClient(ana.userId)) ?? {}
  const { client, userId: user_id } = ana
  const { data: services } = await client
    .from('services')
    .insert([
      { user_id, name: 'Cut' },
      { user_id, name: 'Gloss' },
    ])
    .select('service_id')
    .throwOnError()
  const service_ids = services.map(({ service_id }) => service_id)
  const { data: package_id } = await client
    .rpc('save_package', { p_fields: { name: 'Bridal' }, p_service_ids: service_ids })
    .throwOnError()
  const booking = { p_client: client_id, p_date: '2030-05-14', p_price: 45 }
  const book = (start: string, end: string, what: object) =>
    client
      .rpc('book_appointment', { ...booking, p_start_time: start, p_end_time: end, ...what })
      .throwOnError()
  // One visit with two services has to come back as one entry with two lines, in the order in
  // which the services were given.
  await book('09:00', '10:00', { p_service_ids: service_ids })
  await book('11:00', '12:00', { p_package_id: package_id })

  const line = { service: null, package: null }
  // Both visits are on the same date, so the start time decides: 11:00 goes before 09:00. Each
  // line names either a service or a package, and the other one is null.
  expect(await fetchClientHistory(user_id, client_id)).toMatchObject([
    { start_time: '11:00:00', type: 'Package', lines: [{ ...line, package: { name: 'Bridal' } }] },
    {
      start_time: '09:00:00',
      price: 45,
      lines: [
        { ...line, service: { name: 'Cut' } },
        { ...line, service: { name: 'Gloss' } },
      ],
    },
  ])
})
