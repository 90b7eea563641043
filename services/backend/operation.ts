import { Failure, type FailureReason, hasFailed } from '@/utils/failure'
import { isRecord } from '@/utils/records'
import { breadcrumb, logAppError } from './log'

type Context = { userId?: string; [detail: string]: unknown }

/**
 * Returns a function that runs the operations of one area. Crash reports show which of them ran. Each error is reported
 * once, under the innermost operation, and thrown on as a `Failure`.
 */
export function operationsOf(component: string) {
  const area = component.charAt(0).toUpperCase() + component.slice(1)
  return async <Result>(
    name: string,
    { userId, ...details }: Context,
    work: () => Promise<Result>,
  ): Promise<Result> => {
    breadcrumb(`${area}: ${name} started`)
    try {
      const result = await work()
      breadcrumb(`${area}: ${name} finished`)
      return result
    } catch (error) {
      const failure = toFailure(error)
      void logAppError(failure, name, component, userId, details)
      throw failure
    }
  }
}

function toFailure(error: unknown): Failure {
  if (error instanceof Failure) return error
  // The storage client wraps the errors of its requests.
  if (isRecord(error) && error.originalError instanceof Failure) return error.originalError
  // A refusal is a `Failure` already, so this is an answer that the data service's client can't read.
  if (isRecord(error) && error.name === 'PostgrestError' && !error.code) {
    return new Failure('unanswered', { cause: error })
  }
  const message = isRecord(error) && typeof error.message === 'string' ? error.message : undefined
  return new Failure('broken', { message, cause: error })
}

/**
 * Sends a write that can be repeated, and once more if its answer is lost. Otherwise whatever follows it, such as a
 * message to the client, would be left out.
 */
export const untilAnswered = <Result>(write: () => Promise<Result>): Promise<Result> =>
  write().catch(error => {
    const lost = toFailure(error)
    if (lost.kind !== 'unanswered') throw lost
    return write().catch(again => {
      throw hasFailed(again, 'offline') ? lost : again
    })
  })

/**
 * Sends a request that must not go out twice, such as a charge. If its answer is lost or makes no sense, `find` reads
 * whether it went through, and returns undefined if it didn't. If that can't be read either, it stays unclear.
 */
export const untilKnown = <Result>(
  send: () => Promise<Result>,
  find: () => Promise<Result | undefined>,
): Promise<Result> =>
  send().catch(async error => {
    const failure = toFailure(error)
    if (!['unanswered', 'broken'].includes(failure.kind)) throw failure
    const found = await find().catch(cause => {
      throw new Failure('unanswered', { cause })
    })
    if (found === undefined) throw failure
    return found
  })

/** Returns the same failure with a reason, which says how far the work had got. */
export function withReason(error: unknown, reason: FailureReason): Failure {
  const { kind, message, words } = toFailure(error)
  return new Failure(kind, { message, words, reason, cause: error })
}
