import { placesFrom } from './look-up'

const service = 'https://maps.googleapis.com/maps/api/place'

export const places = placesFrom(async (question, query) =>
  (await fetch(`${service}/${question}/json?${query}`)).json(),
)
