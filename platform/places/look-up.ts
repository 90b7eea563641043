import type { AddressPart, Places } from './types'

type Answer = {
  predictions?: { place_id: string; description: string }[]
  result?: { address_components?: AddressPart[] }
  address_components?: AddressPart[]
}

/** The look-up that phone and browser share. `ask` gets the question's path and its query. */
export const placesFrom = (
  ask: (question: 'autocomplete' | 'details', query: string) => Promise<unknown>,
): Places => ({
  async suggest(key, input) {
    const query = new URLSearchParams({
      key,
      input,
      language: 'en',
      components: 'country:us',
      types: 'address',
    })
    const { predictions = [] } = (await ask('autocomplete', String(query))) as Answer
    return predictions.map(({ place_id, description }) => ({ id: place_id, description }))
  },
  async read(key, id) {
    const query = new URLSearchParams({ key, place_id: id, language: 'en', fields: 'address_components' })
    const { result, address_components } = (await ask('details', String(query))) as Answer
    return result?.address_components ?? address_components ?? []
  },
})
