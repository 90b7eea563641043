import { Failure } from '@/utils/failure'

/** For a request that brought no answer. One that only reads has changed nothing, and neither has one that never left. */
export function noAnswer(method: string | undefined, cause: unknown): Failure {
  const onlyReads = !method || ['GET', 'HEAD'].includes(method)
  const neverLeft = globalThis.navigator?.onLine === false
  return new Failure(onlyReads || neverLeft ? 'offline' : 'unanswered', { cause })
}
