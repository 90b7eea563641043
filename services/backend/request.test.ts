import { afterEach, expect, test, vi } from 'vitest'
import { request } from './request'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('an answer whose rest never comes is none, so nothing waits for it forever', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => new Response(new ReadableStream()))
  const saving = request('https://example.com/save', { method: 'POST' }).catch((failure: unknown) => failure)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await saving).toMatchObject({ kind: 'unanswered' })
})
