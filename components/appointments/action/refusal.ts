import type { ChargeKind } from '@/services/appointments/charges'
import { Failure, type FailureKind } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'

/** The same try would fail again. */
const final: FailureKind[] = ['refused', 'gone', 'conflict', 'signedOut']

/** Why an action failed, in the server's words where it won't do it, as "at least $0.50". */
export function describeRefusal(error: unknown, action: ChargeKind | 'mark-paid'): string {
  const isFinal = error instanceof Failure && final.includes(error.kind)
  return whyNot(error, `Failed to process ${action}. ${isFinal ? error.message : 'Please try again.'}`)
}
