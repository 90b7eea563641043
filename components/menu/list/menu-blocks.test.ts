/*
 * Checks how a menu is split into blocks and how a search narrows it. Small builders make records
 * with just the fields that the code under test reads, and menuOf completes them to a menu. The
 * block tests compare one string per block, while the search tests look at the filtered menu
 * itself and at hasHit.
 */
import { describe, expect, test } from 'vitest'
import type { Menu } from '@/services/menu/whole-menu'
import { hasHit, menuBlocks, searchMenu } from './menu-blocks'

/**
 * The number defaults to the id, so sections sort by id unless a test gives another number.
 */
const section = (menu_id: number, name: string, order_number: number | null = menu_id) => ({
  menu_id,
  name,
  order_number,
})
const service = (name: string, menu_id: number | null, description = '') => ({ name, menu_id, description })

function menuOf(parts: object): Menu {
  const empty = {
    sections: [],
    services: [],
    packages: [],
    schoolPackages: [],
    memberships: [],
    addOns: [],
    blockOrder: [],
  }
  // The parts come last so that they replace the empty defaults.
  return { ...empty, addOnIds: {}, isStudent: false, ...parts } as Menu
}

/**
 * One string per block, title first, checks the order of the blocks, the order of their entries
 * and where each entry landed, all in one comparison.
 */
const drawn = (menu: Menu) =>
  menuBlocks(menu).map(({ title, entries }) => [title, ...entries.map(({ name }) => name)].join(' '))

const full = menuOf({
  sections: [section(2, 'Hair'), section(1, 'General', 0), section(3, 'Nails')],
  services: [service('Cut', 2), service('Gel', 3, 'Lasts'), service('Perm', 2), service('Talk', 1)],
  packages: [{ name: 'Both', services: [service('Gel', 3)] }],
  memberships: [{ name: 'Club' }],
  addOns: [{ name: 'Gloss' }],
})

// In the second case General and Memberships aren't in blockOrder, so both get place 5, its
// length, and the stable sort leaves them in their default order. The 99 belongs to no block and
// changes nothing.
test.each<[string, Menu, string[]]>([
  [
    'sections by their number, then the rest',
    full,
    ['General Talk', 'Hair Cut Perm', 'Nails Gel', 'Packages Both', 'Memberships Club', 'Add-ons Gloss'],
  ],
  [
    'her own order comes first, and blocks that are new to it last',
    { ...full, blockOrder: [-1, 3, 99, 2, -2] },
    ['Packages Both', 'Nails Gel', 'Hair Cut Perm', 'Add-ons Gloss', 'General Talk', 'Memberships Club'],
  ],
  [
    'an empty section keeps its place, but empty packages, plans and add-ons are left out',
    menuOf({ sections: [section(1, 'General'), section(2, 'Hair')], services: [service('Cut', 1)] }),
    ['General Cut', 'Hair'],
  ],
  [
    'services without a known section are under General, even if she has no such section',
    menuOf({ services: [service('Cut', null), service('Gel', 7)] }),
    ['General Cut Gel'],
  ],
  [
    'two sections with the same name stay apart',
    menuOf({
      sections: [section(1, 'Hair'), section(2, 'Hair')],
      services: [service('Cut', 1), service('Perm', 2)],
    }),
    ['Hair Cut', 'Hair Perm'],
  ],
  [
    'services that got into a reserved section are still shown',
    menuOf({
      sections: [section(1, 'Packages'), section(2, 'Memberships')],
      services: [service('Bride and maid', 1)],
    }),
    ['Packages Bride and maid'],
  ],
  [
    'a student has no add-ons',
    menuOf({ isStudent: true, addOns: [{ name: 'Gloss' }], packages: [{ name: 'Both', services: [] }] }),
    ['Packages Both'],
  ],
])('%s', (_, menu, expected) => expect(drawn(menu)).toEqual(expected))

describe('a search', () => {
  test.each([
    [' GEL ', ['Gel'], ['Both'], []],
    ['lasts', ['Gel'], [], []],
    ['club', [], [], ['Club']],
    ['  ', ['Cut', 'Gel', 'Perm', 'Talk'], ['Both'], ['Club']],
  ])('for "%s"', (query, ...found) => {
    // A package is also found by its services: " GEL " is trimmed and lowercased, and finds Both
    // because it contains Gel.
    const { services, packages, memberships, addOns } = searchMenu(full, query)
    expect([services, packages, memberships].map(list => list.map(({ name }) => name))).toEqual(found)
    // Gloss matches none of these queries but has to stay.
    expect(addOns).toHaveLength(1)
  })

  // For "fringe" the add-on block is still there, so hasHit has to look into it instead of
  // counting its entries.
  test.each([
    ['gel', true],
    ['gloss', true],
    ['fringe', false],
  ])('finds something for "%s": %s', (query, expected) =>
    expect(hasHit(menuBlocks(searchMenu(full, query)), query)).toBe(expected),
  )
})
