/** How saving ended. After a failure the form stays open; she has been told what went wrong. */
export type Outcome = 'saved' | 'failed'

export const outcomeOf = (saving: Promise<unknown>): Promise<Outcome> =>
  saving.then(
    () => 'saved',
    () => 'failed',
  )
