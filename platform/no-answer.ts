import type { FailureKind } from '@/utils/failure'
import { connection } from './connection'

/** How long to wait for an answer from the sign-in service. */
export const patienceMs = 15_000

/** A log-out waits for less time, then goes on without an answer. */
export const logOutPatienceMs = 5_000

/**
 * What kind of failure it is when a request gets no answer. Call this before sending it. A request that only reads
 * changes nothing, and neither does one that never leaves the phone.
 */
export function kindWithoutAnswer(method = 'GET'): FailureKind {
  const changesNothing = ['GET', 'HEAD'].includes(method) || connection.isOff()
  return changesNothing ? 'offline' : 'unanswered'
}
