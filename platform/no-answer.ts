import type { FailureKind } from '@/utils/failure'

/**
 * What it means when a request brings no answer; ask before it is sent. One that only reads has changed nothing, and
 * neither has one that never left.
 */
export function kindWithoutAnswer(method = 'GET'): FailureKind {
  const changesNothing = ['GET', 'HEAD'].includes(method) || globalThis.navigator?.onLine === false
  return changesNothing ? 'offline' : 'unanswered'
}
