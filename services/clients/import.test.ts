/*
 * Checks the choice of contacts and their import, the first as a pure function over a small table,
 * the second against a sandbox server that is opened once and emptied before each test. The import
 * tests go through `run`, which supplies the signed-in user, a silent progress callback and a
 * signal that isn't aborted unless a test passes its own. They compare the counts that come back
 * with the client book the server really holds, also after a stop, a lost answer, a request sent
 * twice and a reached limit.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { PhoneContact } from '@/platform/contacts/types'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { addClient, fetchClients } from './clients'
import { findNewContacts, importContacts } from './import'

// Vitest hoists these mocks above the imports, so `./import` already gets the test's settings and
// client when it loads.
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

const known = [
  { phone_number: '15550001111', email: 'Mia@example.com' },
  { phone_number: '4512345678', email: null },
  { phone_number: null, email: null },
]

test.each<[string, PhoneContact, string[]]>([
  ['somebody new', { name: 'Zoe', phoneNumber: '555 000 2222' }, ['Zoe']],
  ['a number that she has in another form', { name: 'Mia', phoneNumber: '+1 (555) 000-1111' }, []],
  ['a foreign number that she has', { name: 'Ida', phoneNumber: '+45 12 34 56 78' }, []],
  ['an e-mail address that she has', { name: 'Mia', email: 'MIA@example.com' }, []],
  ['neither number nor address', { name: 'Lola' }, ['Lola']],
  ['a number without digits', { name: 'Lola', phoneNumber: '-' }, ['Lola']],
  ['a first name alone', { firstName: 'Ana' }, ['Ana']],
  ['first and last name for a blank one', { name: ' ', firstName: 'Ana', lastName: 'Lee' }, ['Ana Lee']],
  ['no name', { phoneNumber: '555 000 2222' }, []],
  ['no id', { id: undefined, name: 'Zoe' }, []],
])('contacts that she can import: %s', (_, contact, names) => {
  // The default id stands before the spread, so the row with `id: undefined` overwrites it and the
  // contact is dropped.
  expect(findNewContacts([{ id: '1', ...contact }], known).map(({ name }) => name)).toEqual(names)
})

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The reset comes before the sign-in, so that each test starts with an empty book and a session
  // made after it.
  await sandbox.post('/sandbox/reset', {})
  actAs(await sandbox.signIn('ana@example.com'))
})
afterAll(() => sandbox.close())

const people = (count: number) =>
  Array.from({ length: count }, (_, n) => ({
    id: String(n),
    name: `Contact ${n}`,
    phoneNumber: `(555) 200-${String(n).padStart(4, '0')}`,
  }))

const run = (
  contacts: Parameters<typeof importContacts>[1],
  onProgress: (done: number) => void = () => {},
  signal = new AbortController().signal,
) => importContacts(signedIn.userId, contacts, { signal, onProgress })

test('a thousand contacts are counted correctly, and importing them again changes nothing', async () => {
  const { userId } = signedIn
  const inBook = { full_name: 'Mia', phone: '5552000000', email: '', notes: '' }
  await addClient(userId, inBook, randomUUID())
  const odd = [
    { id: 'a', name: 'Mia', phoneNumber: '555 300 0001' },
    { id: 'b', name: 'Contact 7' },
    { id: 'c', name: 'Same number', phoneNumber: '1-555-200-0008' },
    { id: 'd', name: 'No number' },
    { id: 'e', name: 'Also none', phoneNumber: 'ask Mia' },
    { id: 'f', name: 'Freya', phoneNumber: '+45 12 34 56 78', email: 'freya@example.com' },
  ]
  // Of the 994 numbered contacts, 993 are new. Of the six odd ones Freya and the two without
  // digits are new too, which makes 996; with the client added beforehand the book holds 997.
  const contacts = [...people(994), ...odd]
  const progress: number[] = []
  const result = await run(contacts, done => progress.push(done))
  // "Contact 0" has the number of a client whom she calls Mia.
  expect(result).toEqual({ added: 996, skipped: ['Contact 0', 'Mia', 'Contact 7', 'Same number'] })
  expect(progress).toEqual(Array.from({ length: 20 }, (_, n) => 50 * (n + 1)))

  const book = await fetchClients(userId)
  expect(book).toHaveLength(997)
  expect(book.find(({ full_name }) => full_name === 'Freya')).toMatchObject({
    phone_number: '4512345678',
    email: 'freya@example.com',
  })
  expect(await run(contacts)).toMatchObject({ added: 0, skipped: { length: 1000 } })
  expect(await fetchClients(userId)).toEqual(book)
}, 120_000)

test('an import that stops or fails half-way keeps what is done, and can be continued', async () => {
  const contacts = people(150)
  const stop = new AbortController()
  // The callback aborts after the first batch, and the loop looks at the signal before it starts
  // the next.
  expect(await run(contacts, () => stop.abort(), stop.signal)).toEqual({ added: 50, skipped: [] })
  expect(await fetchClients(signedIn.userId)).toHaveLength(50)

  // The second batch is saved, but its answer is lost.
  const path = '/rest/v1/rpc/import_clients'
  // The short delay is spent on the first batch, which is already in the book, so the dropped
  // answer falls to the second. That leaves 100 saved and 50 missing.
  await sandbox.post('/sandbox/next', { path, delay_ms: 1 })
  await sandbox.post('/sandbox/next', { path, drop: true })
  await expect(run(contacts)).rejects.toThrow()
  const missing = findNewContacts(contacts, await fetchClients(signedIn.userId))
  expect(missing).toHaveLength(50)
  expect(await run(missing)).toEqual({ added: 50, skipped: [] })
})

test('beyond the daily limit, she is told to continue tomorrow', async () => {
  const ids = Array.from({ length: 2000 }, (_, n) => ({ client_id: 10_001 + n }))
  // The clients go in first because `client_lookups` refers to them by foreign key.
  await sandbox.server.from('client_info').insert(ids).throwOnError()
  const lookups = ids.map(one => ({ ...one, user_id: signedIn.userId }))
  await sandbox.server.from('client_lookups').insert(lookups).throwOnError()
  await expect(run(people(1))).rejects.toMatchObject({ reason: 'clientLimit' })
})

test('a batch that the phone sends twice is counted once', async () => {
  const send = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    // The first answer is thrown away and the second returned, as if the phone had repeated the
    // request by itself.
    if (String(request[0]).endsWith('/import_clients')) await send(...request)
    return send(...request)
  })
  const double = { id: 'a', name: 'Same number', phoneNumber: '555-200-0001' }
  expect(await run([...people(3), double])).toEqual({ added: 3, skipped: ['Same number'] })
})
