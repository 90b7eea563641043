/*
 * Follows a signed-in user's calendar through a real channel to a sandbox, while the sandbox's
 * server client makes the changes. The steps build on one another: connect, write and delete an
 * appointment, lose the channel, reconnect, then stop.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { followChanges, liveConnection } from './live-changes'

// Vitest moves this above the imports, so `live-changes` gets the signed-in test client too.
vi.mock('./supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>
beforeAll(async () => {
  sandbox = await openSandbox()
  actAs(await sandbox.signIn('ana@example.com'))
})
afterAll(async () => {
  await signedIn.client.realtime.disconnect()
  await sandbox.close()
})

test('one channel reports changes in her calendar, and opens again after the server has closed it', async () => {
  const { client: supabase, userId: user_id } = signedIn
  const heard: string[] = []
  const stop = followChanges(user_id, {
    onAppointment: (id, isDeleted) => heard.push(`${isDeleted ? 'deleted' : 'written'} ${id}`),
    onTimeOff: () => heard.push('time off'),
    onConnect: () => heard.push('connected'),
  })
  const hears = (what: string) => vi.waitFor(() => expect(heard).toContain(what), { timeout: 10_000 })
  await hears('connected')
  expect(liveConnection.get()).toBe(true)

  const { data: client } = await sandbox.server
    .from('client_info')
    .insert({ full_name: 'Mia' })
    .select()
    .single()
    .throwOnError()
  const time = { date: '2030-05-14', start_time: '10:00', end_time: '11:00', type: 'Service' }
  const table = sandbox.server.from('appointments')
  await table.insert({ ...time, user_id, client: client.client_id }).throwOnError()
  // The sandbox is new, so the first appointment gets the id 1.
  await hears('written 1')
  await table.delete().eq('appointment_id', 1).throwOnError()
  await hears('deleted 1')

  // Without emptying the list, the first "connected" would satisfy the wait below at once.
  heard.length = 0
  // Closing the channel from here gives the same `CLOSED` status as a server that ends it. It
  // reopens after two seconds, well within the ten that `hears` allows.
  await supabase.getChannels()[0]?.unsubscribe()
  expect(liveConnection.get()).toBe(false)
  await hears('connected')
  const block = { start_time: '2030-05-14T09:00:00Z', end_time: '2030-05-14T10:00:00Z' }
  await sandbox.server
    .from('vacation_hours')
    .insert({ ...block, user_id })
    .throwOnError()
  await hears('time off')
  stop()
  expect(liveConnection.get()).toBe(false)
})
