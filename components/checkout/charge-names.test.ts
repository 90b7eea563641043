/*
 * Checks the order, the removal of duplicates regardless of case and spaces, and the limit on
 * names.
 */
import { expect, test } from 'vitest'
import { suggestChargeNames } from './charge-names'

const services = ['Cut', 'Color', ' cut ', 'walk-in', 'Gloss', 'Mask', 'Braids', 'Wash'].map(
  (name, place) => ({
    service_id: place + 1,
    name,
  }),
)

test('what she does most comes first, and no name appears twice', () => {
  const use = new Map([
    [5, 2],
    [2, 9],
  ])
  // `Wash` would be the seventh name, so it drops out.
  expect(suggestChargeNames(services, use)).toEqual(['Walk-in', 'Color', 'Gloss', 'Cut', 'Mask', 'Braids'])
  expect(suggestChargeNames([], use)).toEqual(['Walk-in'])
})
