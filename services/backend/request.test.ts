/*
 * Runs `request` against a stubbed `fetch`, so no call leaves the process. Each stub answers with
 * one status and body, and the tests check whether `request` returns, or which `kind` its
 * `Failure` has.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { request } from './request'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('an answer whose rest never comes is none, so nothing waits for it forever', async () => {
  vi.useFakeTimers()
  // Status and headers are there at once, but the stream never closes, so only the time limit in
  // `request` can end the wait.
  vi.stubGlobal('fetch', async () => new Response(new ReadableStream()))
  // The failure is caught before the clock moves, so that the rejection never counts as unhandled.
  const saving = request('https://example.com/save', { method: 'POST' }).catch((failure: unknown) => failure)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await saving).toMatchObject({ kind: 'unanswered' })
})

test.each([
  ['a read', 'clients', {}, 200, false],
  ['a procedure', 'rpc/add_client', { method: 'POST' }, 200, false],
  ['a procedure without a result', 'rpc/set_menu_order', { method: 'POST' }, 204, true],
  ['a save', 'clients', { method: 'PATCH' }, 200, true],
  [
    'a save that asks for the row',
    'clients',
    { method: 'PATCH', headers: { Prefer: 'tx=commit,return=representation' } },
    200,
    false,
  ],
  ['a count', 'rpc/list_clients', { method: 'HEAD' }, 200, true],
])('whether %s may be answered without a body', async (_, path, init, status, isAnswer) => {
  vi.stubGlobal('fetch', async () => new Response(null, { status }))
  const answer = request(`https://example.com/${path}`, init).then(
    () => true,
    () => false,
  )
  expect(await answer).toBe(isAnswer)
})

// At status 500, a web page means a gateway spoke, while JSON or plain text comes from the server
// itself. Above 500, the body no longer matters.
test.each([
  [500, '{"message":"Busy"}', 'broken'],
  [500, 'Busy', 'broken'],
  [500, '<html>Error</html>', 'unanswered'],
  [502, '{"message":"Bad gateway"}', 'unanswered'],
  [503, 'Unavailable', 'unanswered'],
  [524, '<html>A timeout occurred</html>', 'unanswered'],
])('a save that ends with %i and %s is "%s"', async (status, text, kind) => {
  vi.stubGlobal('fetch', async () => new Response(text, { status }))
  await expect(request('https://example.com/save', { method: 'POST' })).rejects.toMatchObject({ kind })
})
