/*
 * Checks that nameServices follows the menu's order, skips ids it can't find and names two
 * services at most.
 */
import { expect, test } from 'vitest'
import { nameServices } from './chosen-services'

/**
 * The ids run from 1 to 4, so 8 and 9 match nothing.
 */
const services = ['Cut', 'Gloss', 'Color', 'Updo'].map((name, index) => ({ service_id: index + 1, name }))

test.each([
  [[8, 9], '2 selected'],
  [[2], 'Gloss'],
  [[2, 9, 1], 'Cut, Gloss'],
  [[4, 3, 2, 1], 'Cut, Gloss + 2 more'],
])('%j is "%s"', (chosen, text) => expect(nameServices(services, chosen)).toBe(text))
