/*
 * Answers address searches and lookups from a fixed list. The `place_id` of a suggestion is the
 * position of its address in that list, and the lookup turns it back into the address, so the
 * order mustn't change between the two calls.
 */
import { Hono } from 'hono'

/** Street, city, state, postal code. */
const addresses = [
  ['12 Willow Lane', 'Austin', 'Texas', '78701'],
  ['48 Willow Creek Road', 'Denver', 'Colorado', '80202'],
  ['100 Main Street', 'Boise', 'Idaho', '83702'],
  ['2100 Main Street', 'Dallas', 'Texas', '75201'],
  ['7 Harbor View Drive', 'Portland', 'Maine', '04101'],
  ['350 Market Street', 'San Diego', 'California', '92101'],
  ['915 Orchard Avenue', 'Madison', 'Wisconsin', '53703'],
  ['63 Cedar Hill Road', 'Nashville', 'Tennessee', '37203'],
  ['1804 Sunset Boulevard', 'Phoenix', 'Arizona', '85004'],
  // Some places have no postal code.
  ['5 Old Mill Road', 'Taos', 'New Mexico', ''],
] as const

const part = (type: string, long_name = '') => ({ types: [type, 'political'], long_name })

export const placeRoutes = () =>
  new Hono()
    .get('/sim/places/autocomplete', c => {
      const wanted = (c.req.query('input') ?? '').trim().toLowerCase()
      // Another key or a blank input gives an empty list, not an error. Without the check for
      // blank input, every address would match.
      const found = c.req.query('key') === 'sandbox' && wanted ? addresses : []
      // The ids are given before the filter, so they count in the whole list: 'main street' leaves
      // the ids 2 and 3, not 0 and 1.
      return c.json({
        predictions: found
          .map(([street, city, state], place) => ({
            place_id: String(place),
            description: `${street}, ${city}, ${state}, USA`,
          }))
          .filter(({ description }) => description.toLowerCase().includes(wanted)),
      })
    })
    .get('/sim/places/details', c => {
      // A missing id becomes NaN, which finds nothing and leads to the 404.
      const address = addresses[Number(c.req.query('place_id'))]
      if (!address) return c.json({ message: 'There is no such place.' }, 404)
      const [street, city, state, postalCode] = address
      const [number, ...road] = street.split(' ')
      return c.json({
        address_components: [
          part('street_number', number),
          part('route', road.join(' ')),
          part('locality', city),
          part('administrative_area_level_1', state),
          part('country', 'United States'),
          ...(postalCode ? [part('postal_code', postalCode)] : []),
        ],
      })
    })
