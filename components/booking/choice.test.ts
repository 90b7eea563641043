/*
 * Checks how a refused choice is divided into the services to keep and the names of those to drop.
 */
import { expect, test } from 'vitest'
import type { Menu } from '@/services/menu/whole-menu'
import { splitByMenu } from './choice'

const entry = { duration: 60, price: 45, menu_id: null, appointment_color: 1, use_section_color: false }
const cut = { ...entry, service_id: 1, name: 'Cut' }
const perm = { ...entry, service_id: 2, name: 'Perm' }
/** Had left the menu before, but was still booked. */
const wax = { ...entry, service_id: -31, name: 'Wax' }

// Perm's positive id marks it as just gone, which shields wax with its negative id. Without perm,
// wax is all that is missing, so it goes.
test.each([
  ['a service that has just left the menu goes, a booked one stays', [cut, perm, wax], [cut, wax], ['Perm']],
  ['if the menu lacks nothing else, the booked one has left the visit', [cut, wax], [cut], ['Wax']],
])('after a refusal, %s', (_, data, left, gone) => {
  const menu = { services: [cut] } as Partial<Menu> as Menu
  expect(splitByMenu({ type: 'Service', data }, menu)).toEqual({
    left: { type: 'Service', data: left },
    gone,
  })
})
