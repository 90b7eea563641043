/*
 * Checks how `readState` sorts Stripe's answers into "open", "paid" and "void", and that it
 * rejects when an answer settles nothing. Each test first calls `answer`, which puts a stub in
 * place of `fetch`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { readState } from './read-state'

// Brings the real `fetch` back, so that no stub outlives its test.
afterEach(() => vi.unstubAllGlobals())

function answer(status: number, body: string) {
  const fetch = vi.fn(async (_address: string, _init: RequestInit) => new Response(body, { status }))
  vi.stubGlobal('fetch', fetch)
  return fetch
}

test.each([
  ['requires_payment_method', 'open'],
  ['requires_confirmation', 'open'],
  ['requires_action', 'open'],
  ['processing', 'paid'],
  ['requires_capture', 'paid'],
  ['succeeded', 'paid'],
  ['canceled', 'void'],
])('a payment that Stripe calls "%s" is %s', async (status, state) => {
  const fetch = answer(200, JSON.stringify({ id: 'pi_1', status }))
  expect(await readState('pi_1_secret_2', 'pk_test')).toBe(state)
  // The id is the part of the secret before `_secret_`: "pi_1_secret_2" gives "pi_1". The whole
  // secret goes along in the query.
  expect(fetch).toHaveBeenCalledWith(
    'https://api.stripe.com/v1/payment_intents/pi_1?client_secret=pi_1_secret_2',
    { headers: { Authorization: 'Bearer pk_test' } },
  )
})

test('a payment that Stripe does not know can never be paid', async () => {
  answer(404, '{"error":{"code":"resource_missing"}}')
  expect(await readState('pi_1_secret_2', 'pk_test')).toBe('void')
})

// The first case fails by its status. The other two arrive with 200: one can't be parsed as JSON,
// the other can but holds no payment.
test.each([
  ['too many questions', 429, '{"error":{"code":"rate_limit"}}'],
  ['a page instead of an answer', 200, '<html>Sign in to the hotel</html>'],
  ['an answer without a payment', 200, 'null'],
])('after %s, nobody knows how it ended', async (_, status, body) => {
  answer(status, body)
  await expect(readState('pi_1_secret_2', 'pk_test')).rejects.toThrow()
})
