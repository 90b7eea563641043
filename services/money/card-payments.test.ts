import { beforeEach, expect, test, vi } from 'vitest'
import type { PaymentSheetEnding } from '@/platform/card-payments/types'
import { clientSheet, takeCardPayment } from './card-payments'

const sheet = vi.hoisted(() => ({
  present: vi.fn<() => Promise<PaymentSheetEnding>>(),
  isPaid: vi.fn<(secret: string) => Promise<boolean>>(),
}))
vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/card-payments', () => ({ paymentSheet: sheet }))
vi.mock('@/platform/diagnostics')

const failed = { status: 'failed', code: 'Failed', message: 'Your card was declined.' } as const
const start = vi.fn(async () => ({
  customer: 'cus_1',
  ephemeralKey: 'ek_1',
  paymentIntent: `secret_${start.mock.calls.length}`,
}))
let subject = 0
const pay = (isOver = false) =>
  takeCardPayment({
    userId: 'user_1',
    subject: String(subject),
    start,
    isOver: () => isOver,
    words: clientSheet('Ana'),
  })

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  subject++
  start.mockClear()
  sheet.present.mockReset()
  sheet.isPaid.mockReset()
})

test.each([
  ['went through all the same', true, { status: 'paid' }],
  ['was declined', false, failed],
])('when the sheet reports a failure, Stripe knows whether the payment %s', async (_, isPaid, ending) => {
  sheet.present.mockResolvedValue(failed)
  sheet.isPaid.mockResolvedValue(isPaid)
  expect(await pay()).toEqual(ending)
})

test('while nobody knows how a payment ended, it is not charged again', async () => {
  sheet.present.mockResolvedValue(failed)
  sheet.isPaid.mockRejectedValue(new Error('No connection'))
  await expect(pay()).rejects.toMatchObject({ kind: 'unanswered' })
  await expect(pay()).rejects.toMatchObject({ kind: 'unanswered' })
  expect(start).toHaveBeenCalledOnce()

  sheet.isPaid.mockResolvedValue(true)
  expect(await pay()).toEqual({ status: 'paidBefore' })
  expect(sheet.isPaid).toHaveBeenLastCalledWith('secret_1')
  expect(sheet.present).toHaveBeenCalledOnce()
})

test('a payment that goes through after it had failed is not charged again', async () => {
  sheet.present.mockResolvedValue(failed)
  sheet.isPaid.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  expect(await pay()).toEqual(failed)
  expect(await pay()).toEqual({ status: 'paidBefore' })
  expect(start).toHaveBeenCalledOnce()
})

test('if she leaves during a payment and tries again, nothing is charged twice', async () => {
  sheet.present.mockReturnValueOnce(new Promise(() => {}))
  sheet.isPaid.mockResolvedValue(true)
  void pay()
  await vi.waitFor(() => expect(sheet.present).toHaveBeenCalledOnce())
  expect(await pay()).toEqual({ status: 'paidBefore' })
})

test('Stripe is not asked about a sheet that the client has closed', async () => {
  sheet.present.mockResolvedValue({ status: 'cancelled' })
  expect(await pay()).toEqual({ status: 'cancelled' })
  expect(sheet.isPaid).not.toHaveBeenCalled()
})

test('the sheet stays closed if she has already left the screen', async () => {
  expect(await pay(true)).toEqual({ status: 'cancelled' })
  expect(sheet.present).not.toHaveBeenCalled()
})
