/** How saving ended, for a form that stays open after a failure. She has been told of that already. */
export type Outcome = 'saved' | 'failed'

export const outcomeOf = (saving: Promise<unknown>): Promise<Outcome> =>
  saving.then(
    () => 'saved',
    () => 'failed',
  )
