import type { Cents } from '@/utils/money'
import { openPath } from './open-path'

const tapToPayPath = '/main/payment/tap-to-pay'

/** A payment to take with the phone as the card reader. */
export type TapToPaySheetPayload = {
  appointment: {
    id: string
    user_id: string
    client: { id: string }
    service: { type: 'Service'; data: { name: string }[] }
  }
  /** Includes the processing fee. */
  baseTotal: Cents
  processingFee: Cents
}

let waiting: TapToPaySheetPayload | undefined

/**
 * Opens the sheet that charges this payment. The payment is handed over in memory, so the address shows nothing of
 * it.
 */
export function openTapToPay(payload: TapToPaySheetPayload): void {
  waiting = payload
  openPath(tapToPayPath)
}

/** Gives the payment to the sheet, once only. A sheet opened in any other way has nothing to charge. */
export function consumeTapToPaySheetPayload(): TapToPaySheetPayload | undefined {
  const payload = waiting
  waiting = undefined
  return payload
}
