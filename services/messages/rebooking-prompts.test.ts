/*
 * Checks when a visit qualifies for an invitation to book again, and that each visit leads to one
 * text. The first part calls the pure check with made-up visits and a fixed clock. The second part
 * creates two real visits on a sandbox server, sends through the app's own code and counts the
 * rows in the server's delivery log. Its steps build on each other, because the log and the
 * device's record of sent invitations carry over from one to the next.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { formatDateForDB, formatTimeForDB } from '@/utils/dates'
import { type AppointmentRecord, fetchAppointments } from '../appointments/appointments'
import { isEligibleForRebookingPrompt, sendRebookingPrompts } from './rebooking-prompts'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/signed-in'))
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

/**
 * Months count from zero, so this is 15 May 2030 at 00:30, local time. The visit in the table is
 * dated the 14th and starts at 23:30, so its end has to be placed on the following day.
 */
const end = new Date(2030, 4, 15, 0, 30).getTime()
const [second, minute, day] = [1_000, 60_000, 24 * 60 * 60_000]

// Both limits are inclusive: 60,000 ms after the end passes and 30,000 doesn't; 86,400,000 passes
// and one more doesn't.
test.each<[string, number, object, boolean]>([
  ['30 seconds after its end, past midnight', 30 * second, {}, false],
  ['a minute after its end', minute, {}, true],
  ['a day after its end', day, {}, true],
  ['more than a day after its end', day + 1, {}, false],
  ['that was cancelled', minute, { status_step: 'Cancelled' }, false],
  ['that was only asked for', minute, { confirmed: false }, false],
  ['of a client whom she has blocked', minute, { client: { blocked: true } }, false],
  ['whose end is unreadable', minute, { end_time: 'soon' }, false],
])('a visit %s', (_, later, more, isEligible) => {
  const visit = { date: '2030-05-14', start_time: '23:30:00', end_time: '00:30:00', confirmed: true }
  // `more` is spread last so that a case can override any field. The cast allows a record with
  // just the fields that the check reads.
  const appointment = { ...visit, status_step: null, client: {}, ...more } as AppointmentRecord
  expect(isEligibleForRebookingPrompt(appointment, end + later)).toBe(isEligible)
})

let sandbox: Sandbox
let visits: AppointmentRecord[]

beforeAll(async () => {
  sandbox = await openSandbox()
  actAs(await sandbox.signIn('maya@example.com'))
  const { client, userId: user_id } = signedIn
  await sandbox.server.from('user_balances').upsert({ user_id, balance: 100 }).throwOnError()
  const now = Date.now()
  // The first visit ran from two hours ago to one hour ago, the second from three to two. Both
  // ended well within the day that counts.
  for (const n of [1, 2]) {
    const phone = { p_phone_number: `1555000000${n}` }
    const { data: id } = await client.rpc('find_or_create_client', phone).throwOnError()
    await client.from('client_beautician').insert({ user_id, client: id }).throwOnError()
    const [start, end] = [n + 1, n].map(hours => new Date(now - hours * 60 * minute))
    // Tells the type checker that both entries exist, since destructuring a mapped array may give
    // undefined.
    if (!start || !end) throw new Error('There are two times.')
    const times = { start_time: formatTimeForDB(start), end_time: formatTimeForDB(end) }
    // The date is that of the start, so a visit across midnight is stored like the one in the
    // table above.
    const row = { user_id, client: id, type: 'Service', date: formatDateForDB(start), confirmed: true }
    await sandbox.server
      .from('appointments')
      .insert({ ...row, ...times })
      .throwOnError()
  }
  // Read through the app's own function, so that the records have the shape that
  // `sendRebookingPrompts` gets in use.
  visits = await fetchAppointments(user_id)
})
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  entries.clear()
})
afterAll(() => sandbox.close())

const send = () => sendRebookingPrompts(signedIn.userId, visits, new AbortController().signal)

/**
 * Counts on the server, independently of what the app believes it has sent.
 */
const texts = async () => {
  const { data } = await sandbox.server
    .from('notification_delivery_logs')
    .select('appointment_id')
    .throwOnError()
  return data.length
}

test('each visit leads to one text if she wants that, even after failures and a restart', async () => {
  const settings = { user_id: signedIn.userId, enabled: true, rebooking_text: false }
  await sandbox.server.from('sms_settings').upsert(settings).throwOnError()
  expect(await send()).toBe(false)
  expect(await texts()).toBe(0)

  await sandbox.server
    .from('sms_settings')
    .upsert({ ...settings, rebooking_text: true })
    .throwOnError()
  const path = '/notifications/appointment-rebooking-prompt'
  // One request fails, so one of the two visits goes through. The second `send` starts while the
  // first is at work and returns false at once, hence one text. The next call sends what failed,
  // and the one after it finds nothing left.
  await sandbox.post('/sandbox/next', { path, status: 500, body: { message: 'Busy' } })
  await Promise.all([send(), send()])
  expect(await texts()).toBe(1)
  expect(await send()).toBe(true)
  expect(await texts()).toBe(2)
  expect(await send()).toBe(false)

  // Without the device's record, both visits count as not yet invited and are posted again, hence
  // two prepared answers. `send` returns true because no request failed, and it writes the record
  // anew, so the call after it does nothing. The log stays at two.
  entries.clear()
  // The server may confirm with anything.
  await sandbox.post('/sandbox/next', { path, drop: true, body: 'OK', times: 2 })
  expect(await send()).toBe(true)
  expect(await send()).toBe(false)
  expect(await texts()).toBe(2)
})
