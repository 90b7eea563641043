/*
 * Checks how calculateSetupProgress turns rows of a sandbox database into the list of finished
 * tasks, and how markTaskAsComplete keeps its own list on the phone. One sandbox serves the whole
 * run, while each test signs in as its own user and begins with empty entries. Rows are written
 * through that user's client or through sandbox.server before the progress is read.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import * as setup from './setup-tasks'

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>
let userId: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async context => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  entries.clear()
  // The task id differs for each test and each row of test.each, so nobody starts with rows that
  // an earlier test left in the shared database.
  actAs(await sandbox.signIn(`${context.task.id}@example.com`))
  userId = signedIn.userId
})
afterAll(() => sandbox.close())

const address = { street_address: '1 Main St', city: 'Austin', state: 'Texas', postal_code: '78701' }
const ready = { details_submitted: true, charges_enabled: true, payouts_enabled: true }

test('the database decides which tasks are done, not the phone', async () => {
  // Only the phone knows of these hours, so the empty result below shows that the entry doesn't
  // count.
  entries.set('userBusinessHours', '{"Monday":{}}')
  expect(await setup.calculateSetupProgress(userId)).toEqual([])

  const { client } = signedIn
  await client.from('business_addresses').insert({ ...address, country: 'United States', user_id: userId })
  await client.from('services').insert({ name: 'Cut', user_id: userId })
  await client.from('booking_preferences').insert({ user_id: userId })
  expect(await setup.calculateSetupProgress(userId)).toEqual(['address', 'services', 'booking'])
})

test('the menu of a student is done once she has a school', async () => {
  await sandbox.server.from('users').update({ status: 'Student' }).eq('user_id', userId)
  expect(await setup.calculateSetupProgress(userId)).toEqual([])
  // A row alone isn't enough: while the school name is empty, "services" stays open.
  await sandbox.server.from('students').insert({ user_id: userId, school_name: '' })
  expect(await setup.calculateSetupProgress(userId)).toEqual([])
  await sandbox.server.from('students').update({ school_name: 'Beauty School' }).eq('user_id', userId)
  expect(await setup.calculateSetupProgress(userId)).toEqual(['services'])
})

test('a failed check throws instead of reporting tasks as open', async () => {
  // One failed check has to reject the whole call. A shorter list would look like tasks she hasn't
  // done yet.
  await sandbox.post('/sandbox/next', {
    path: '/rest/v1/stripe_accounts',
    status: 500,
    body: { message: 'Busy' },
  })
  await expect(setup.calculateSetupProgress(userId)).rejects.toThrow('Busy')
})

test.each([
  ['a ready account and a verified identity', ready, 'verified', true],
  ['an account without payouts', { ...ready, payouts_enabled: false }, 'verified', false],
  ['an identity check under way', ready, 'processing', false],
])('payments with %s', async (_, account, stripe_identity_status, done) => {
  await sandbox.server.from('stripe_accounts').insert({ ...account, user_id: userId })
  await sandbox.server.from('users').update({ stripe_identity_status }).eq('user_id', userId)
  expect(await setup.calculateSetupProgress(userId)).toEqual(done ? ['payments'] : [])
  // The test never writes stripe_enabled itself. It has to follow from the two writes above, and
  // is true only in the first case.
  const { data: user } = await signedIn.client.from('users').select('stripe_enabled').single()
  expect(user).toEqual({ stripe_enabled: done })
})

test('each task is listed once, and an unreadable list is replaced', async () => {
  entries.set('completedSetupTasks', '["hours')
  await setup.markTaskAsComplete('policies')
  // The repeated call must leave one "policies" in the list, not two.
  await setup.markTaskAsComplete('policies')
  expect(entries.get('completedSetupTasks')).toBe('["policies"]')
})
