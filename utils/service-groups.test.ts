/*
 * Checks the order of the groups, and of the services within each.
 */
import { expect, test } from 'vitest'
import { groupServices } from './service-groups'

test('services stand under their sections in alphabetical order, all others at the end', () => {
  const sections = [
    { menu_id: 1, name: 'Waxing' },
    { menu_id: 2, name: 'brows' },
    { menu_id: 3, name: 'Other Services' },
    { menu_id: 4, name: 'Color' },
  ]
  // Menus null and 99 have no section, so they join menu 3, whose name equals the fallback title.
  // Color has no services and gets no group.
  const services = [3, 1, null, 2, 99, 1].map((menu_id, place) => ({ menu_id, place }))
  const groups = groupServices({ sections, services })
  expect(groups.map(({ title, services }) => [title, ...services.map(({ place }) => place)])).toEqual([
    ['brows', 3],
    ['Waxing', 1, 5],
    ['Other Services', 0, 2, 4],
  ])
})
