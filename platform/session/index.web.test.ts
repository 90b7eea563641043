/*
 * Runs the browser's token cache against a stubbed `fetch` and fake timers. The first test shows
 * that a token's age decides when it is renewed, even if the two clocks disagree; the second, that
 * a failed request isn't kept. The cache belongs to the module, so its tokens outlive a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getSessionToken } from './index.web'

vi.mock('@/constants/settings', () => ({ settings: { sandboxUrl: 'http://localhost' } }))

const hour = 3_600_000

/** Answers like a server whose clock is right, with a token that lasts a minute. */
async function giveToken(now: number) {
  const iat = Math.floor(now / 1000)
  const claims = btoa(JSON.stringify({ iat, exp: iat + 60 }))
  // The time at the end makes tokens from different moments differ, which the comparisons rely on.
  return Response.json({ jwt: `header.${claims}.${now}` })
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each([
  ['an hour behind', -hour],
  ['right', 0],
  ['an hour ahead', hour],
])('a token is renewed when it ends, and not before, on a phone whose clock is %s', async (_, beside) => {
  const ask = vi.fn(() => giveToken(Date.now() - beside))
  vi.stubGlobal('fetch', ask)
  // By then, no token from the previous case is valid.
  vi.setSystemTime(Date.now() + 24 * hour + beside)
  const first = await getSessionToken('supabase')
  vi.advanceTimersByTime(40_000)
  expect(await getSessionToken('supabase')).toBe(first)
  // The token lasts 60 seconds and is given up 10 early: at 40 it still held, at 55 it is past 50.
  vi.advanceTimersByTime(15_000)
  const [second, same] = await Promise.all([getSessionToken('supabase'), getSessionToken('supabase')])
  expect(second).not.toBe(first)
  expect(same).toBe(second)
  expect(ask).toHaveBeenCalledTimes(2)
})

test('a token that never comes is given up, and the next try asks again', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const waiting = getSessionToken('default')
  // Attached before the clock moves, so that the rejection has a handler when it comes.
  const outcome = expect(waiting).rejects.toMatchObject({ kind: 'offline' })
  await vi.advanceTimersByTimeAsync(15_000)
  await outcome
  vi.stubGlobal('fetch', () => giveToken(Date.now()))
  expect(await getSessionToken('default')).toMatch(/^header/)
})
