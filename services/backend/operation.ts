import { Failure, type FailureReason } from '@/utils/failure'
import { isRecord } from '@/utils/records'
import { breadcrumb, logAppError } from './log'

type Context = { userId?: string; [detail: string]: unknown }

/**
 * Gives one area's operations their common frame: crash reports show which of them ran, and whatever goes wrong inside
 * is reported once, under the innermost of them, and thrown on as a `Failure`.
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
  // The storage wraps what its requests fail with.
  if (isRecord(error) && error.originalError instanceof Failure) return error.originalError
  const message = isRecord(error) && typeof error.message === 'string' ? error.message : undefined
  return new Failure('broken', { message, cause: error })
}

/** The same failure, with a reason that says what was done all the same. */
export function withReason(error: unknown, reason: FailureReason): Failure {
  const { kind, message } = toFailure(error)
  return new Failure(kind, { message, reason, cause: error })
}
