import { describeFailure, Failure, hasFailed } from './failure'

/** The words that a failure has for her, as after a refusal by the sign-in service, or else `otherwise`. */
export const whyRefused = (error: unknown, otherwise: string): string =>
  (error instanceof Failure && error.words) || otherwise

/**
 * What to tell her about a failed call: the words that the failure has for her, or else `failed`. After a lost answer,
 * `unclear` takes the place of `failed`.
 */
export const whyNot = (error: unknown, failed: string, unclear = describeFailure(error)): string =>
  whyRefused(error, hasFailed(error, 'unanswered') ? unclear : failed)
