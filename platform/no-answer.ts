import type { FailureKind } from '@/utils/failure'

/** How long the sign-in service may take to answer. */
export const patienceMs = 15_000

/** A log-out waits less, and then goes on without an answer. */
export const logOutPatienceMs = 5_000

/**
 * What it means when a request brings no answer; ask before it is sent. One that only reads has changed nothing, and
 * neither has one that never left.
 */
export function kindWithoutAnswer(method = 'GET'): FailureKind {
  const changesNothing = ['GET', 'HEAD'].includes(method) || globalThis.navigator?.onLine === false
  return changesNothing ? 'offline' : 'unanswered'
}
