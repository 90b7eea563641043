import { hasFailed } from './failure'

/**
 * How saving ended. If it is unclear, the answer was lost, so it may have been saved. After that and after a failure the
 * form stays open; she has been told what went wrong.
 */
export type Outcome = 'saved' | 'failed' | 'unclear'

export const outcomeOf = (saving: Promise<unknown>): Promise<Outcome> =>
  saving.then(
    () => 'saved',
    error => (hasFailed(error, 'unanswered') ? 'unclear' : 'failed'),
  )
