import { simulate } from '../simulation'
import { placesFrom } from './look-up'

/** Google refuses requests from browsers, so the sandbox answers them. */
export const places = placesFrom((question, query) =>
  simulate(`places/${question}?${query}`, undefined, 'GET'),
)
