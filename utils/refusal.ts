import { describeFailure, Failure, hasFailed } from './failure'

/** The sign-in service's own words if it refused the call, `otherwise` after any other failure. */
export const whyRefused = (error: unknown, otherwise: string): string =>
  error instanceof Failure && error.kind === 'signInRefused' ? error.message : otherwise

/** What to tell her about a failed call: `failed` if it certainly failed, `unclear` if only the answer got lost. */
export const whyNot = (error: unknown, failed: string, unclear = describeFailure(error)): string =>
  whyRefused(error, hasFailed(error, 'unanswered') ? unclear : failed)
