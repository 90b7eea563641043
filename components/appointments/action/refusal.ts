import type { ChargeKind } from '@/services/appointments/charges'
import { Failure, type FailureKind } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'

/** Failures that another try won't fix. */
const final: FailureKind[] = ['refused', 'gone', 'conflict', 'signedOut']

/** Says why an action failed. A refusal is explained in the server's own words, as in "at least $0.50". */
export function describeRefusal(error: unknown, action: ChargeKind | 'mark-paid'): string {
  const isFinal = error instanceof Failure && final.includes(error.kind)
  return whyNot(error, `Failed to process ${action}. ${isFinal ? error.message : 'Please try again.'}`)
}
