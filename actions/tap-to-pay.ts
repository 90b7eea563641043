import type { Cents } from '@/utils/money'
import { openPath } from './open-path'

export const tapToPayPath = '/main/payment/tap-to-pay'

/** What the phone shall charge as a card reader. */
export type TapToPaySheetPayload = {
  appointment: {
    id: string
    user_id: string
    client: { id: string }
    service: { type: 'Service'; data: { name: string }[] }
  }
  /** With the processing fee. */
  baseTotal: Cents
  processingFee: Cents
}

let waiting: TapToPaySheetPayload | undefined

/** Opens the sheet that charges it. Nothing of it stands in the address. */
export function openTapToPay(payload: TapToPaySheetPayload): void {
  waiting = payload
  openPath(tapToPayPath)
}

/** The sheet takes it once: opened in another way, it has nothing to charge. */
export function consumeTapToPaySheetPayload(): TapToPaySheetPayload | undefined {
  const payload = waiting
  waiting = undefined
  return payload
}
