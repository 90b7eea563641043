/*
 * Runs queries through the shared query client and checks what ends up in the mocked device store.
 * Reads and saves go in through `fetchQuery` and `keepSaved`, and `recall` shows what was kept.
 * The table at the end works the other way: it puts raw JSON in the store and checks what `recall`
 * makes of it.
 */
import { queryOptions } from '@tanstack/react-query'
import { beforeEach, expect, test, vi } from 'vitest'
import { lastAddress } from '@/services/account/address'
import { lastSetupProgress } from '@/services/account/setup-tasks'
import { lastBusinessHours } from '@/services/appointments/hours'
import type { LastAnswer } from '@/services/backend/last-answer'
import { lastForms } from '@/services/forms/forms'
import { entries } from '@/tests/device-store'
import { keepSaved } from './keep-saved'
import { kept } from './last-answer'
import { queryClient } from './query-client'

// Vitest hoists these mocks above the imports, so the services write to the same `entries` that
// the tests inspect.
vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => import('@/tests/signed-in'))
vi.mock('@/platform/diagnostics')
vi.mock('@/services/backend/supabase', () => import('@/tests/signed-in'))

const fetchProgress = vi.fn<() => Promise<unknown>>()

/**
 * With `staleTime: 0` each `fetchQuery` calls `fetchProgress` even when data is cached, and
 * without retries one rejection is final.
 */
const query = kept(
  queryOptions({ queryKey: ['setupProgress', 'ana'], queryFn: fetchProgress, staleTime: 0, retry: false }),
  lastSetupProgress,
)

// The client and the store are shared by all tests, so leftovers would break the checks for an
// empty store.
beforeEach(() => {
  queryClient.clear()
  entries.clear()
})

test('the phone keeps what was read or saved last, and a failure changes nothing', async () => {
  expect(await lastSetupProgress.recall()).toBeUndefined()
  fetchProgress.mockResolvedValueOnce(['address'])
  await queryClient.fetchQuery(query)
  expect(await lastSetupProgress.recall()).toEqual(['address'])

  await keepSaved(query, Promise.resolve(['address', 'hours']))
  fetchProgress.mockRejectedValueOnce(new Error('Busy'))
  await expect(queryClient.fetchQuery(query)).rejects.toThrow('Busy')
  // Nothing observes the query, so the invalidation after this failed save starts no new read.
  await expect(keepSaved(query, Promise.reject(new Error('Busy')))).rejects.toThrow('Busy')
  expect(await lastSetupProgress.recall()).toEqual(['address', 'hours'])
})

test('an answer that arrives after she has signed out is not stored on the phone', async () => {
  let answer = (_: unknown) => {}
  fetchProgress.mockReturnValueOnce(
    new Promise(resolve => {
      // The promise runs this at once, so `answer` can settle the read later.
      answer = resolve
    }),
  )
  const reading = queryClient.fetchQuery(query)
  // Must come before the answer: removing the query cancels its read, so `reading` rejects.
  queryClient.clear()
  answer(['address'])
  await expect(reading).rejects.toThrow()
  expect(entries.size).toBe(0)
})

const monday = { start_time: '09:00', end_time: '17:00', breaks: [] }
/**
 * `recall` returns the questions if the timestamp is now, but nothing if it is 301 seconds old.
 */
const forms = (timestamp: number) => ({
  timestamp,
  forms: [],
  generalQuestions: [{ id: 'q1' }],
  formQuestionsMap: {},
  services: [],
})

// Phones already have values like these in their storage.
test.each<[string, LastAnswer<never, unknown>, string, unknown, unknown]>([
  [
    'the open days',
    lastBusinessHours,
    'userBusinessHours',
    { Monday: monday },
    { Monday: monday, Sunday: null },
  ],
  ['half an address', lastAddress, 'businessAddress', { city: 'Austin' }, undefined],
  ['an unknown step', lastSetupProgress, 'lastSetupProgress', ['hours', 'photos'], ['hours']],
  ['recent forms', lastForms('ana'), 'forms_cache_ana', forms(Date.now()), { questions: [{ id: 'q1' }] }],
  ['old forms', lastForms('ana'), 'forms_cache_ana', forms(Date.now() - 301_000), undefined],
])('a stored value is checked: %s', async (_, last, key, stored, seen) => {
  entries.set(key, JSON.stringify(stored))
  const recalled = await last.recall()
  // `toMatchObject` can't take undefined. It ignores extra properties but not extra array items,
  // so `['hours']` proves that 'photos' was dropped.
  if (seen === undefined) expect(recalled).toBeUndefined()
  else expect(recalled).toMatchObject(seen as object)
})
