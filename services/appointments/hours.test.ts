/*
 * Checks how opening hours and blocked-out time are read back from a sandbox server. Both tests
 * share one sandbox and one signed-in user, whose client writes the rows that the fetch functions
 * then read through the mocked backend module.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { actAs, signedIn } from '@/tests/signed-in'
import { vacationPeriod } from '@/utils/vacation'
import { fetchBusinessHours, fetchVacationHours } from './hours'

vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/signed-in'))

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
  actAs(await sandbox.signIn('ana@example.com'))
})
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
afterAll(() => sandbox.close())

test('her week has seven days, and a failed read does not look like a closed one', async () => {
  const { client, userId: user_id } = signedIn
  const monday = { user_id, day_of_week: 'Monday', start_time: '09:00', end_time: '17:00' }
  const { data } = await client.from('business_hours').insert(monday).select('id').single().throwOnError()
  const lunch = { business_hour_id: data.id, start_time: '12:00', end_time: '13:00' }
  const tea = { ...lunch, start_time: '10:00', end_time: '10:15' }
  // Lunch goes in before tea, so the order expected below can only come from sorting the breaks by
  // start time.
  await client.from('break_hours').insert([lunch, tea]).throwOnError()

  const week = await fetchBusinessHours(user_id)
  expect(Object.keys(week)).toHaveLength(7)
  expect(week.sunday).toEqual({ isOpen: false })
  expect(week.monday).toMatchObject({
    isOpen: true,
    start_time: '09:00:00',
    breaks: [{ start_time: '10:00:00' }, { start_time: '12:00:00' }],
  })

  await sandbox.post('/sandbox/next', {
    path: '/rest/v1/business_hours',
    status: 500,
    body: { message: 'Busy' },
  })
  // The failed read has to reject. Seven closed days would look like a real answer.
  await expect(fetchBusinessHours(user_id)).rejects.toThrow('Busy')
})

test('blocked-out time is found on the days that it touches', async () => {
  const { client, userId: user_id } = signedIn
  // Months count from zero, so 4 is May. The hours are local and become UTC only in the string.
  const at = (day: number, hour: number) => new Date(2030, 4, day, hour).toISOString()
  const block = { user_id, start_time: at(14, 10), end_time: at(14, 12) }
  await client.from('vacation_hours').insert(block).throwOnError()

  const blocksOn = (day: number) => fetchVacationHours(user_id, vacationPeriod(new Date(2030, 4, day), 'day'))
  expect(await blocksOn(14)).toHaveLength(1)
  // The block ends at noon on the 14th, before the 15th begins, so the filter on `end_time` drops
  // it.
  expect(await blocksOn(15)).toEqual([])
})
