import type { ChargeKind } from '@/services/appointments/charges'
import { Failure } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'

/** Why an action failed. What the server won't do would fail again, so she reads its reason, as "at least $0.50". */
export function describeRefusal(error: unknown, action: ChargeKind | 'mark-paid'): string {
  const isRefused = error instanceof Failure && error.status !== undefined && error.status < 500
  return whyNot(error, `Failed to process ${action}. ${isRefused ? error.message : 'Please try again.'}`)
}
