/*
 * Runs the balance, payout and login link calls against canned answers. Each test sets a reply
 * with `answer`, starts the call and then compares its result or its failure, and where the
 * request matters also what `calls` recorded. The tables hold functions instead of promises, so
 * that no call starts before its reply is set.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answer, begin, calls } from '@/tests/canned-server'
import { cents } from '@/utils/money'
import { createLoginLink, createPayout, fetchStripeBalance } from './payouts'

vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/canned-server'))
vi.mock('../backend/supabase', () => import('@/tests/canned-server'))

beforeEach(() => begin())

// The columns are title, call, expected path, expected body, reply and result. A row without a
// result expects the reply itself: a payout with `success: false` is handed back, not thrown.
test.each<[string, () => Promise<unknown>, string, unknown, unknown, unknown?]>([
  [
    'login link',
    () => createLoginLink('acct_1'),
    '/api/create-login-link',
    { account_id: 'acct_1' },
    { url: 'https://pay.example.com/1' },
    'https://pay.example.com/1',
  ],
  [
    'balance, with defaults for what the answer leaves out',
    () => fetchStripeBalance('user_1'),
    '/stripe/balance',
    { account_id: 'acct_1' },
    {
      available: 950,
      pendingPayouts: [{ id: 'po_1', amount: 2500, method: 'instant', request_id: 'request_1' }],
    },
    {
      available: 950,
      pending: 0,
      inTransit: 0,
      instantAvailable: 0,
      pendingPayouts: [
        {
          id: 'po_1',
          amount: 2500,
          currency: 'usd',
          arrivalDate: null,
          status: 'pending',
          method: 'instant',
          statementDescriptor: null,
          created: null,
          requestId: 'request_1',
        },
      ],
    },
  ],
  [
    'payout',
    () => createPayout('user_1', 'instant', cents(2500), 'request_1'),
    '/stripe/payout',
    { method: 'instant', amount: 2500, request_id: 'request_1' },
    { success: false, message: 'You have insufficient funds for this transfer.' },
  ],
])('%s', async (_, call, path, body, reply, result = reply) => {
  answer(reply)
  expect(await call()).toEqual(result)
  // The list must match exactly, so a second request would fail here. The account lookup that
  // comes before a balance or payout isn't in it.
  expect(calls()).toEqual([[path, body]])
})

const busy = { message: 'Too many requests' }

// The balance passes on the server's words, while the login link puts its own fixed sentence in
// their place.
test.each([
  ['balance', () => fetchStripeBalance('user_1'), 'Too many requests'],
  ['login link', () => createLoginLink('acct_1'), 'Failed to create login link'],
])('%s, refused', async (_, call, message) => {
  answer(busy, 429)
  await expect(call()).rejects.toThrow(message)
})

const pay = () => createPayout('user_1', 'standard', cents(2500), 'request_1')
const readBalance = () => fetchStripeBalance('user_1')

// An empty answer with status 200 is `broken` for a balance, but `unanswered` for a payout, since
// money may have moved. A 503 on a payout ends the same way.
test.each<[string, () => Promise<unknown>, object, number, object]>([
  [
    'the balance is asked for too often',
    readBalance,
    busy,
    429,
    { kind: 'refused', reason: 'tooManyRequests' },
  ],
  ['an answer without a balance is no balance of $0.00', readBalance, {}, 200, { kind: 'broken' }],
  ['the money may have been sent before the server broke down', pay, busy, 503, { kind: 'unanswered' }],
  ['the money may have been sent if the answer does not say so', pay, {}, 200, { kind: 'unanswered' }],
])('%s', async (_, call, reply, status, failure) => {
  answer(reply, status)
  await expect(call()).rejects.toMatchObject(failure)
})

test('nothing is sent if her account cannot be read', async () => {
  // Replaces the setup from `beforeEach`, so the lookup throws before any request is made.
  begin({ stripe_accounts: { error: { message: 'Timeout' } } })
  await expect(fetchStripeBalance('user_1')).rejects.toThrow('Timeout')
  expect(calls()).toEqual([])
})
