/** How saving ended. After a failure, which she has been told about, the form stays open. */
export type Outcome = 'saved' | 'failed'

export const outcomeOf = (saving: Promise<unknown>): Promise<Outcome> =>
  saving.then(
    () => 'saved',
    () => 'failed',
  )
