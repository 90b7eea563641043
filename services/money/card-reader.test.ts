/*
 * Checks what the card reader calls send to the server, what they return and how they word a
 * refusal. A canned server takes the place of settings, session and database: answer sets the next
 * reply, and calls lists the requests as pairs of path and body. Each test starts from a fresh
 * state through begin.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answer, begin, calls } from '@/tests/canned-server'
import { cents } from '@/utils/money'
import { createTapToPayIntent, createTerminalLocation } from './card-reader'

vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/canned-server'))
vi.mock('../backend/supabase', () => import('@/tests/canned-server'))

beforeEach(() => begin())

/**
 * The amounts fit together in cents: 5210 + 500 tip = 5710, and the fee of 210 is part of the
 * base. In the expected body they appear in dollars, 5710 as 57.1.
 */
const tapToPay = {
  totalAmount: cents(5710),
  feeAmount: cents(210),
  user_id: 'user_1',
  client_id: '7',
  baseAmount: cents(5210),
  tipAmount: cents(500),
  tipType: 'custom',
} as const

// The sixth entry is the expected result and falls back to the reply itself. The location row
// needs it, because the function returns the bare id and not the whole answer.
test.each<[string, () => Promise<unknown>, string, unknown, unknown, unknown?]>([
  [
    'Tap to Pay',
    () => createTapToPayIntent(tapToPay),
    '/stripe/tap-to-pay',
    {
      ...tapToPay,
      totalAmount: 57.1,
      feeAmount: 2.1,
      baseAmount: 52.1,
      tipAmount: 5,
      paymentName: 'Beauty service payment',
      account_id: 'acct_1',
    },
    { client_secret: 'pi_2_secret_2' },
  ],
  [
    'reader location',
    createTerminalLocation,
    '/stripe/create-location-id',
    undefined,
    { status: 'success', location: { id: 'tml_1' } },
    'tml_1',
  ],
])('%s', async (_, call, path, body, reply, result = reply) => {
  answer(reply)
  expect(await call()).toEqual(result)
  expect(calls()).toEqual([[path, body]])
})

// Here the error stands in the body's status field, not in the HTTP status. The two known messages
// get a reason that callers can test for, while an unknown one keeps its text and has no reason.
test.each([
  ['No Stripe account found. Please connect a Stripe account.', 'noStripeAccount'],
  ['No business address found. Please set up a business address.', 'noBusinessAddress'],
  ['The address is in no country that takes cards.', undefined],
])('no reader location: %s', async (message, reason) => {
  answer({ status: 'error', message })
  await expect(createTerminalLocation()).rejects.toMatchObject({ message, reason })
})

const busy = { message: 'Too many requests' }
const stillRunning = 'The last payment is still being processed. Please try again in a minute.'

// For the payment, the 409 message reaches the user as it is, but the 429 one is replaced by a
// general text with the status. The location shows the server's message even for 429 and needs the
// general text only when the body has none.
test.each([
  ['the payment', () => createTapToPayIntent(tapToPay), 429, busy, 'Failed to create payment intent: 429'],
  ['the payment', () => createTapToPayIntent(tapToPay), 409, { message: stillRunning }, stillRunning],
  ['the location', createTerminalLocation, 429, busy, 'Too many requests'],
  ['the location', createTerminalLocation, 500, '', 'Failed to create Terminal location: 500'],
])('%s, refused', async (_, call, status, body, message) => {
  answer(body, status)
  await expect(call()).rejects.toThrow(message)
})

// An amount of 0 counts as missing, and the call must fail before a request goes out.
test('nothing is sent if there is nothing to pay', async () => {
  const payment = createTapToPayIntent({ ...tapToPay, totalAmount: cents(0) })
  await expect(payment).rejects.toThrow('Missing required fields for Tap to Pay')
  expect(calls()).toEqual([])
})
