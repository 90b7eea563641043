import { simulate } from '../simulation'
import { placesFrom } from './look-up'

/** Google refuses the requests of browsers; the sandbox answers them. */
export const places = placesFrom((question, query) =>
  simulate(`places/${question}?${query}`, undefined, 'GET'),
)
