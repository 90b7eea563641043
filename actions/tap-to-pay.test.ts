/*
 * Checks how a payment is handed over in memory: a second one replaces the first, and taking it
 * leaves nothing behind.
 */
import { expect, test, vi } from 'vitest'
import { cents } from '@/utils/money'
import { consumeTapToPaySheetPayload, openTapToPay, type TapToPaySheetPayload } from './tap-to-pay'

vi.mock('./open-path', () => ({ openPath() {} }))

test('what was handed over last is charged, and only once', () => {
  // The cast leaves out the appointment and the fee, which the hand-over never reads.
  const payload = (baseTotal: number) => ({ baseTotal: cents(baseTotal) }) as TapToPaySheetPayload
  openTapToPay(payload(100))
  openTapToPay(payload(200))
  expect(consumeTapToPaySheetPayload()).toEqual(payload(200))
  expect(consumeTapToPaySheetPayload()).toBeUndefined()
})
