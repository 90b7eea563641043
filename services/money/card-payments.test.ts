/*
 * Runs takeCardPayment and the store of open payments together, with a fake payment sheet, a fake
 * balance and a test version of the secure store. The sheet's present answer says how it closed,
 * while look answers what Stripe knows about the payment afterwards. Several tests skip the sheet,
 * put a payment into the store with rememberPayment and then read it back through findPaid or
 * findOpenPayout. What is remembered is kept per user id, so a test sees just the payments it
 * began itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PaymentSheetEnding, PaymentState } from '@/platform/card-payments/types'
import { cents } from '@/utils/money'
import { clientSheet, takeCardPayment } from './card-payments'
import { findOpenPayout, findPaid, forgetPayments, rememberPayment } from './open-payments'
import { fetchStripeBalance } from './payouts'

/**
 * Vitest moves vi.mock calls above the imports, so a factory can use this object only because
 * vi.hoisted creates it just as early.
 */
const sheet = vi.hoisted(() => ({
  present: vi.fn<() => Promise<PaymentSheetEnding>>(),
  look: vi.fn<(secret: string) => Promise<PaymentState>>(),
}))
vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/card-payments', () => ({ paymentSheet: sheet }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/secure-store', () => import('@/tests/secure-store'))
vi.mock('./payouts')

const failed = { status: 'failed', code: 'Failed', message: 'Your card was declined.' } as const
let user = 0
let userId: string
const pay = (isOver = false) =>
  takeCardPayment({
    userId,
    kind: 'payment',
    amount: cents(1250),
    start: async () => ({ customer: 'cus_1', ephemeralKey: 'ek_1', paymentIntent: 'secret_1' }),
    isOver: () => isOver,
    words: clientSheet('Ana'),
  })

// The reset drops the answers that the last test gave to the mocks. The fresh user id, user_0 and
// then user_1, keeps payments remembered by one test out of the next.
beforeEach(() => {
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  userId = `user_${user++}`
})

// The sheet says failed in both rows. With look answering paid, the result turns into paid; with
// open, the sheet's own failure comes back unchanged, code and message included.
test.each<[string, PaymentState, PaymentSheetEnding]>([
  ['went through all the same', 'paid', { status: 'paid' }],
  ['was declined', 'open', failed],
])('when the sheet reports a failure, Stripe knows whether the payment %s', async (_, state, ending) => {
  sheet.present.mockResolvedValue(failed)
  sheet.look.mockResolvedValue(state)
  expect(await pay()).toEqual(ending)
})

// Failing to reach Stripe is not the same as not being paid: both the payment and the later search
// reject with unanswered, and the entry stays.
test('a payment is remembered until it is known how it ended, and she has read it', async () => {
  sheet.present.mockResolvedValue(failed)
  sheet.look.mockRejectedValue(new Error('No connection'))
  await expect(pay()).rejects.toMatchObject({ kind: 'unanswered' })
  await expect(findPaid(userId)).rejects.toMatchObject({ kind: 'unanswered' })

  // An open payment isn't listed, yet it isn't dropped either: the same entry turns up below once
  // look answers paid.
  sheet.look.mockResolvedValue('open')
  expect(await findPaid(userId)).toEqual([])
  sheet.look.mockResolvedValue('paid')
  const found = [{ kind: 'payment', id: 'secret_1', amount: 1250, at: expect.any(Number) }]
  expect(await findPaid(userId)).toEqual(found)
  expect(await findPaid('somebody else')).toEqual([])
  // Finding a paid payment doesn't remove it. It is listed again on each search until
  // forgetPayments is called with its id.
  expect(await findPaid(userId)).toEqual(found)
  await forgetPayments(userId, { id: 'secret_1' })
  expect(await findPaid(userId)).toEqual([])
})

test.each<[string, PaymentState, hours: number]>([
  ['can never be paid', 'void', 0],
  ['was still not paid after a day', 'open', 25],
])('nobody asks again about a payment that %s', async (_, state, hours) => {
  // Just Date is faked, so real timers and promises go on working while the age of the payment
  // jumps by 25 × 3,600,000 ms, or 25 hours.
  vi.useFakeTimers({ toFake: ['Date'] })
  await rememberPayment(userId, { kind: 'payment', id: 'secret_1', amount: cents(1250) })
  vi.advanceTimersByTime(hours * 3_600_000)
  sheet.look.mockResolvedValue(state)
  await findPaid(userId)
  await findPaid(userId)
  vi.useRealTimers()
  // Two searches and one question to Stripe: the first search must have dropped the payment,
  // whether it was void or open for more than a day.
  expect(sheet.look).toHaveBeenCalledOnce()
})

// Both calls start before either has finished. If each read the stored list and wrote it back
// without regard to the other, the second write would wipe out the first payment.
test('payments that begin at the same time are both remembered', async () => {
  const begin = (id: string) => rememberPayment(userId, { kind: 'texts', id, amount: cents(1000) })
  await Promise.all([begin('secret_1'), begin('secret_2')])
  sheet.look.mockResolvedValue('paid')
  expect(await findPaid(userId)).toHaveLength(2)
})

test('a transfer has gone through once the balance lists it, and until then its request can be repeated', async () => {
  // Builds a balance that holds request ids alone. The cast to never lets this partial object
  // stand in for the full type.
  const list = (...ids: string[]) =>
    vi
      .mocked(fetchStripeBalance)
      .mockResolvedValue({ pendingPayouts: ids.map(requestId => ({ requestId })) } as never)
  await rememberPayment(userId, { kind: 'standard', id: 'request_1', amount: cents(1000) })
  list('request_0')
  expect(await findPaid(userId)).toEqual([])
  // The open transfer is matched by its kind as well, so asking for an instant one of the same
  // 1000 cents finds nothing to repeat.
  expect(await findOpenPayout(userId, 'standard', cents(1000))).toBe('request_1')
  expect(await findOpenPayout(userId, 'instant', cents(1000))).toBeUndefined()
  list('request_0', 'request_1')
  expect(await findPaid(userId)).toMatchObject([{ id: 'request_1' }])
})

test('while her balance can’t be read, an unclear transfer stops only the next one, and is remembered', async () => {
  await rememberPayment(userId, { kind: 'standard', id: 'request_1', amount: cents(1000) })
  await rememberPayment(userId, { kind: 'payment', id: 'secret_1', amount: cents(1250) })
  sheet.look.mockResolvedValue('paid')
  vi.mocked(fetchStripeBalance).mockRejectedValue(new Error('Too many requests'))
  // Asking for sent payments needs the balance and rejects without it. Asking for charged ones
  // goes through look, so the failing balance doesn't hide secret_1.
  await expect(findPaid(userId, 'sent')).rejects.toMatchObject({ kind: 'unanswered' })
  expect(await findPaid(userId, 'charged')).toMatchObject([{ id: 'secret_1' }])
  expect(await findOpenPayout(userId, 'standard', cents(1000))).toBe('request_1')

  sheet.look.mockRejectedValue(new Error('No connection'))
  await expect(findPaid(userId, 'charged')).rejects.toMatchObject({ kind: 'unanswered' })
})

// In the second row the sheet would answer paid, but isOver is true, so the expected cancelled
// shows that present was never reached. Neither row may leave a remembered payment behind, or
// findPaid would call look.
test.each<[string, PaymentSheetEnding, isOver: boolean]>([
  ['has closed the sheet', { status: 'cancelled' }, false],
  ['left the screen before it opened', { status: 'paid' }, true],
])('Stripe is asked nothing if she %s', async (_, ending, isOver) => {
  sheet.present.mockResolvedValue(ending)
  expect(await pay(isOver)).toEqual({ status: 'cancelled' })
  await findPaid(userId)
  expect(sheet.look).not.toHaveBeenCalled()
})
