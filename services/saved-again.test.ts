/*
 * Checks against the sandbox server that a save can be repeated after its answer got lost. Each
 * case saves a word under a key while the server drops the answer, then saves a corrected word
 * under the same key, and must end up with one new row that holds the correction. The cases differ
 * in the request path, the function that saves and the query that reads the words back. They share
 * the signed-in user, a service and a client, which are set up anew before each test.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { handleAppointmentSubmit } from './appointments/booking'
import { blockTime } from './appointments/time-off'
import { addClient, fetchClients, reportClient } from './clients/clients'
import { createForm } from './forms/forms'
import { createAddOn } from './menu/add-ons'
import { createService, createServices, type ServiceRecord } from './menu/menu'
import { createPackage } from './menu/packages'
import { addSections } from './menu/sections'
import { addLink } from './page/links'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('./backend/supabase', () => import('@/tests/signed-in'))

/**
 * The fields that the services and the package have in common. Each case adds the name, which is
 * the word under test.
 */
const entry = { description: '', price: 45, price_type: 'Fixed', duration: 60, duration_type: 'Fixed' }

/**
 * These get their values after the table of cases has been built, so the cases use them inside
 * functions, which run later.
 */
let sandbox: Awaited<ReturnType<typeof openSandbox>>
let userId: string
let cut: ServiceRecord
let mia: number

beforeAll(async () => {
  sandbox = await openSandbox()
})
// The address is made from the id of the test, so each case has a user of its own and doesn't see
// the rows of the others.
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  userId = signedIn.userId
  // This service and the client below are there before a case begins, so some reads start with one
  // row instead of none.
  cut = await createService(userId, { ...entry, name: 'Cut', menu_id: null }, randomUUID())
  await addClient(userId, { full_name: 'Mia', phone: '5550001111', email: '', notes: '' }, randomUUID())
  mia = (await fetchClients(userId))[0]?.client_id ?? 0
})
afterAll(() => sandbox.close())

type Words = PromiseLike<{ data: { word: string | null }[] | null }>
/**
 * A title, the path below /rest/v1/ whose answer gets lost, the save with its word and key, and
 * the read.
 */
type Case = [string, string, (word: string, key: string) => Promise<unknown>, () => Words]

// Each read renames its column to `word`, so one expectation fits the different tables. Services
// and clients are sorted by id, because they have an earlier row and the new one is expected last.
test.each<Case>([
  [
    'a section',
    'service_sections',
    (name, key) => addSections(userId, [{ name, draft_key: key }]),
    () => signedIn.client.from('service_sections').select('word:name'),
  ],
  [
    'a service',
    'services',
    (name, key) => createService(userId, { ...entry, name, menu_id: null }, key),
    () => signedIn.client.from('services').select('word:name').order('service_id'),
  ],
  [
    'a service of a price list',
    'services',
    (name, key) => createServices(userId, [{ ...entry, name, menu_id: null, draft_key: key }], []),
    () => signedIn.client.from('services').select('word:name').order('service_id'),
  ],
  [
    'a package',
    'rpc/save_package',
    (name, key) => createPackage(userId, { ...entry, name }, [cut.service_id], key),
    () => signedIn.client.from('packages').select('word:name'),
  ],
  [
    'an add-on',
    'rpc/save_add_on',
    (name, id) => createAddOn(userId, { id, name }),
    () => signedIn.client.from('add_ons').select('word:name'),
  ],
  [
    'a client',
    'rpc/add_client',
    (full_name, key) => addClient(userId, { full_name, phone: '5550002222', email: '', notes: '' }, key),
    () => signedIn.client.from('client_beautician').select('word:full_name').order('id'),
  ],
  [
    'a report',
    'rpc/report_client',
    (note, key) => reportClient(userId, { clientId: mia, reason: 'Other', note }, key),
    () => sandbox.server.from('client_reports').select('word:report_note').eq('reporter_user_id', userId),
  ],
  [
    'an appointment',
    'rpc/book_appointment',
    (notes, draftKey) =>
      handleAppointmentSubmit({
        userId,
        draftKey,
        selectedClient: { id: mia },
        selectedService: [cut],
        appointment: { date: '2030-05-14', start_time: '10:00', end_time: '11:00', notes },
      }),
    () => signedIn.client.from('appointments').select('word:notes'),
  ],
  [
    'blocked-out time',
    'vacation_hours',
    (reason, key) =>
      blockTime(userId, { start_time: '2030-05-14T10:00Z', end_time: '2030-05-14T11:00Z', reason }, key),
    () => signedIn.client.from('vacation_hours').select('word:reason'),
  ],
  [
    'a link',
    'links',
    (name, key) => addLink(userId, { name, url: '', section: 'product' }, key),
    () => signedIn.client.from('links').select('word:name'),
  ],
  [
    'a form',
    'rpc/save_form',
    (name, id) => createForm(userId, id, { name, description: null, service_ids: [], is_active: true }),
    () => signedIn.client.from('forms').select('word:name'),
  ],
])('%s is saved only once if the first answer was lost, with her correction', async (_, path, save, read) => {
  // For a service this holds the word "Cut", so the expectations below count from there and not
  // from zero.
  const { data: before } = await read()
  const key = randomUUID()
  // This must come directly before the save, since it applies to the next request on that path.
  await sandbox.post('/sandbox/next', { path: `/rest/v1/${path}`, drop: true })
  await expect(save('Typo', key)).rejects.toThrow()
  // One more row although the call failed: the server had done the work, and only its answer was
  // missing.
  expect((await read()).data).toHaveLength((before?.length ?? 0) + 1)
  // The same key with another word has to change the first row. A second row, or a surviving
  // "Typo", fails the last check.
  await save('Corrected', key)
  expect((await read()).data).toEqual([...(before ?? []), { word: 'Corrected' }])
})
