/*
 * Checks, against a sandbox server, that fetching notifications removes those whose appointment
 * request is gone or declined, and removes nothing when the lookup of closed requests fails. One
 * signed-in user gets five notifications, then one request is deleted and another declined. The
 * list is fetched twice: first with a forced server error, then normally, so the second fetch
 * works on whatever the first one left.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { demonstrationEmail } from '@/sandbox/seeds/studio'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { fetchNotifications } from './notification-list'
import { emitNotificationChange } from './notifications'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))
// Replaced by a spy, so that the test can count the change events and wait for them.
vi.mock('./notifications', () => ({ emitNotificationChange: vi.fn() }))

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox({ seed: 'studio' })
  actAs(await sandbox.signIn(demonstrationEmail))
})
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
afterAll(() => sandbox.close())

test('notifications disappear with their request, but only if it is certainly gone', async () => {
  const { userId: user_id } = signedIn
  const { server } = sandbox
  const { data: requests } = await server
    .from('appointments')
    .select('appointment_id')
    .eq('status_step', 'requested')
    .order('appointment_id')
    .throwOnError()
  const [gone = 0, declined = 0, open = 0] = requests.map(({ appointment_id }) => appointment_id)
  // Clears the user's other notifications, since the expectations below name the complete list.
  await server.from('user_notifications').delete().eq('user_id', user_id).throwOnError()
  // The last two rows point to the deleted request but must survive: one has its number under `id`
  // instead of `appointment_id`, the other isn't of the appointment type.
  await server
    .from('user_notifications')
    .insert([
      { id: 'gone', user_id, notification_type: 'appointment', data: { appointment_id: gone } },
      { id: 'declined', user_id, notification_type: 'appointment', data: { appointment_id: declined } },
      { id: 'open', user_id, notification_type: 'appointment', data: { appointment_id: open } },
      { id: 'bare id', user_id, notification_type: 'appointment', data: { id: gone } },
      { id: 'payment', user_id, notification_type: 'payment', data: { appointment_id: gone } },
    ])
    .throwOnError()
  await server.from('appointments').delete().eq('appointment_id', gone).throwOnError()
  await server
    .from('appointments')
    .update({ status_step: 'Declined' })
    .eq('appointment_id', declined)
    .throwOnError()

  const shown = async () => (await fetchNotifications(user_id)).map(({ id }) => id).sort()
  await sandbox.post('/sandbox/next', { path: '/rest/v1/rpc/find_closed_requests', status: 500 })
  expect(await shown()).toEqual(['bare id', 'declined', 'gone', 'open', 'payment'])

  const left = ['bare id', 'open', 'payment']
  expect(await shown()).toEqual(left)
  // The list returns before the deletion has finished. The event comes after the deletion, so the
  // table can be read once it has fired. Exactly one call also shows that the failed lookup
  // deleted nothing.
  await vi.waitFor(() => expect(emitNotificationChange).toHaveBeenCalledExactlyOnceWith(user_id))
  const { data } = await server.from('user_notifications').select('id').order('id').throwOnError()
  expect(data.map(({ id }) => id)).toEqual(left)
})
