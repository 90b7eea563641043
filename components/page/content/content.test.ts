/*
 * Checks the words and the order in which each template shows a menu, weekly hours and an address.
 * Small builders fill in a plain record, and a case changes only the fields it is about. Groups of
 * a menu are flattened into one line of text, so a wrong group, a wrong order or a missing item
 * fails the same comparison.
 */
import { describe, expect, test, vi } from 'vitest'
import type { TemplateId } from '@/constants/page/templates'
import type { BusinessAddress } from '@/services/account/address'
import type { AddOnRecord, MembershipRecord, PackageRecord, ServiceRecord } from '@/services/menu/menu'
import { addressLines, toMapLink } from './address'
import { formatHours } from './hours'
import { groupMenu, listMenu } from './menu-groups'
import { toAddOnItem, toMembershipItem, toPackageItem, toServiceItem } from './menu-items'

// Vitest lifts this call above the imports, so the modules under test get this address as soon as
// they load. The expected map link begins with it.
vi.mock('@/constants/settings', () => ({ settings: { mapsUrl: 'https://maps.example' } }))

/**
 * Results mapped over this list are compared by position, so its order is also that of the
 * expected values: glam's comes second, the editorial one last.
 */
const templates: TemplateId[] = ['default', 'glam', 'minimalist', 'editorial']

/**
 * Without a menu_id the service falls into General, and a duration of 0 gives an empty text. The
 * cast lets a case leave out fields such as price_type, which then doesn't count as "Varies".
 */
const service = (fields: Partial<ServiceRecord>) =>
  ({
    service_id: 1,
    name: 'Cut',
    price: 45,
    duration: 0,
    menu_id: null,
    description: null,
    ...fields,
  }) as ServiceRecord
const onePackage = (fields: Partial<PackageRecord>) =>
  ({
    package_id: 1,
    name: 'Duo',
    price: 90,
    duration: 0,
    menu_id: null,
    services: [],
    ...fields,
  }) as PackageRecord
/**
 * Unlike the other three, an add-on has its price in cents: 1500 is $15.
 */
const addOn = (fields: Partial<AddOnRecord>) =>
  ({ id: 'a', name: 'Gems', price_cents: 1500, duration_minutes: 0, ...fields }) as AddOnRecord
const membership = (fields: Partial<MembershipRecord>) =>
  ({
    membership_id: 'm',
    name: 'Club',
    price: 50,
    interval: 'month',
    interval_count: 1,
    credits_per_cycle: 0,
    services: [],
    ...fields,
  }) as MembershipRecord
/**
 * What the services of a membership cost without it. The saving is this less the membership's
 * price, so 70.4 against 50 leaves 20.4.
 */
const worth = (price: number) => [{ service_id: 1, name: 'Cut', price, duration: 30 }]

describe('the order of the menu', () => {
  /** Each section keeps a service of its own name, in lower case. */
  function namesIn(template: TemplateId, sections: string[], extras = true) {
    const menuSections = sections.map((name, place) => ({
      menu_id: place + 1,
      name,
      order_number: place,
      draft_key: null,
    }))
    // The loose service is first and so leads General. The package belongs to the section Packages
    // if there is one, which matters only in glam: the others put it under Packages anyway.
    const groups = groupMenu(
      {
        menuSections,
        services: [
          service({ name: 'loose' }),
          ...menuSections.map(({ menu_id, name }) => service({ menu_id, name: name.toLowerCase() })),
        ],
        packages: extras
          ? [onePackage({ menu_id: menuSections.find(({ name }) => name === 'Packages')?.menu_id ?? null })]
          : [],
        memberships: extras ? [membership({})] : [],
        addOns: extras ? [addOn({})] : [],
      },
      template,
    )
    return groups.map(({ name, items }) => `${name}: ${items.map(item => item.name).join(' ')}`).join(', ')
  }

  const sections = ['Add-ons', 'Packages', 'Hair', 'Memberships', 'Nails']

  // Outside glam, a service kept in the section Packages moves to General, hence "loose packages".
  // Default leaves Add-ons and Packages at the place of their sections. The others push both to
  // the end, while Memberships stays between Hair and Nails.
  test.each([
    [
      'default',
      'Add-ons: add-ons Gems, Packages: Duo, Hair: hair, Memberships: memberships Club, Nails: nails, General: loose packages',
    ],
    [
      'glam',
      'Hair: hair, Memberships: memberships Club, Nails: nails, General: loose, Packages: packages Duo, Add-ons: add-ons Gems',
    ],
    [
      'minimalist',
      'Hair: hair, Memberships: memberships Club, Nails: nails, General: loose packages, Packages: Duo, Add-ons: add-ons Gems',
    ],
    [
      'editorial',
      'Hair: hair, Memberships: memberships Club, Nails: nails, General: loose packages, Packages: Duo, Add-ons: add-ons Gems',
    ],
  ] as const)('%s, with a section for everything', (template, order) =>
    expect(namesIn(template, sections)).toBe(order),
  )

  // No section has the name of a fixed group here, so those groups follow in the template's own
  // ending order. In glam the package has no section and joins General, which leaves no Packages
  // group.
  test.each([
    ['default', 'General: loose general, Hair: hair, Packages: Duo, Memberships: Club, Add-ons: Gems'],
    ['glam', 'General: loose general Duo, Hair: hair, Memberships: Club, Add-ons: Gems'],
    ['minimalist', 'General: loose general, Hair: hair, Memberships: Club, Packages: Duo, Add-ons: Gems'],
    ['editorial', 'General: loose general, Hair: hair, Memberships: Club, Packages: Duo, Add-ons: Gems'],
  ] as const)('%s, with sections for services alone', (template, order) =>
    expect(namesIn(template, ['General', 'Hair'])).toBe(order),
  )

  test('sections without a number come last, by name, and empty ones not at all', () => {
    const section = (menu_id: number, name: string, order_number: number | null) => ({
      menu_id,
      name,
      order_number,
      draft_key: null,
    })
    // For two null numbers the sort subtracts Infinity from Infinity, which gives NaN, so the
    // names decide: Art before Zen. Hair has a 7 and precedes both. Bare has no service and is
    // dropped, while 99 matches no section and ends in General.
    const menu = {
      menuSections: [
        section(1, 'Zen', null),
        section(2, 'Art', null),
        section(3, 'Hair', 7),
        section(4, 'Bare', 1),
      ],
      services: [1, 2, 3, 99].map(menu_id => service({ service_id: menu_id, menu_id })),
      packages: [],
      memberships: [],
      addOns: [],
    }
    expect(groupMenu(menu, 'default').map(({ name }) => name)).toEqual(['Hair', 'Art', 'Zen', 'General'])
    expect(listMenu(menu, 'editorial').map(({ key }) => key)).toEqual([
      'service-1',
      'service-2',
      'service-3',
      'service-99',
    ])
  })
})

describe('the texts of the menu', () => {
  test.each([
    [service({ price: 45 }), '$45'],
    [service({ price: 45.5 }), '$45.5'],
    [service({ price: 39.99 }), '$39.99'],
  ])('a service of $%j', (one, price) => expect(toServiceItem(one, 'default').price).toBe(price))

  test.each([
    [1500, '+$15'],
    [1250, '+$12.5'],
    [1505, '+$15.05'],
  ])('an add-on of %i cents costs %s', (price_cents, price) =>
    expect(toAddOnItem(addOn({ price_cents }), 'glam').price).toBe(price),
  )

  test.each([
    ['default', '1h 30m'],
    ['glam', '90 minutes'],
    ['minimalist', '90m'],
    ['editorial', '90 min'],
  ] as const)('%s writes an hour and a half as %s', (template, text) => {
    expect(toServiceItem(service({ duration: 90 }), template).duration).toBe(text)
    expect(toAddOnItem(addOn({ duration_minutes: 90 }), template).duration).toBe(`+${text}`)
    expect(toPackageItem(onePackage({ duration: 0 }), template).duration).toBe('')
  })

  // The saving is rounded to whole dollars: 62.5 - 50 = 12.5 becomes 13. Without services the
  // difference is negative and left out. Default falls back to the period alone if there are
  // neither credits nor a saving.
  test.each([
    [{}, '$50/m', 'month', 'Every month • 0 credits'],
    [{ interval: 'week', interval_count: 2 }, '$50/w', '2 weeks', 'Every 2 weeks • 0 credits'],
    [{ interval: 'year', credits_per_cycle: 1 }, '$50/y', '1 credit', 'Every year • 1 credit'],
    [
      { credits_per_cycle: 4, services: worth(70.4) },
      '$50/m',
      '4 credits • Save $20',
      'Every month • 4 credits • Save $20',
    ],
    [{ services: worth(62.5) }, '$50/m', 'Save $13', 'Every month • 0 credits • Save $13'],
    [{ services: worth(50.4) }, '$50/m', 'Save $0', 'Every month • 0 credits • Save $0'],
  ])('a membership of %j costs %s and gives "%s" or "%s"', (fields, price, short, long) => {
    const items = templates.map(template => toMembershipItem(membership(fields), template))
    expect(items.map(item => item.price)).toEqual([price, price, price, price])
    expect(items.map(item => item.summary)).toEqual([short, long, long, long])
  })
})

test('two templates split her hours at the breaks', () => {
  const day = {
    start_time: '09:00',
    end_time: '17:30',
    breaks: [{ start_time: '12:00', end_time: '13:00' }],
  }
  const split = ['9 AM - 12 PM', '1 PM - 5:30 PM']
  const whole = ['9 AM - 5:30 PM']
  expect(templates.map(template => formatHours(day, template))).toEqual([split, whole, whole, split])
  expect(templates.flatMap(template => formatHours(null, template))).toEqual([
    'Closed',
    'CLOSED',
    'CLOSED',
    'Closed',
  ])
})

const home: BusinessAddress = {
  street_address: '1 Elm St',
  apartment_suite: 'Suite 4',
  city: 'Oakland',
  state: 'CA',
  postal_code: '94601',
  country: 'United States',
  hide_street_address: false,
}

// Hiding the street takes the suite and the postal code with it. A street of blanks counts as
// none, yet the editorial template still gives the suite.
test.each([
  [{}, '1 Elm St | Oakland, CA', '1 Elm St, Suite 4 | Oakland, CA 94601'],
  [{ hide_street_address: true }, 'Oakland, CA', 'Oakland, CA'],
  [{ street_address: ' ' }, 'Oakland, CA', 'Suite 4 | Oakland, CA 94601'],
])('an address with %j reads "%s", or "%s" in the editorial template', (fields, short, long) => {
  const texts = templates.map(template => addressLines({ ...home, ...fields }, template).join(' | '))
  expect(texts).toEqual([short, short, short, long])
})

test('an address without a city has no lone comma, and two templates leave it out', () => {
  const texts = templates.map(template => addressLines({ ...home, city: '' }, template).join(' | '))
  expect(texts).toEqual(['', '1 Elm St | CA', '', '1 Elm St, Suite 4 | CA 94601'])
  // The lines are joined by a comma and then encoded. A bare & would end the q parameter and cut
  // the address off after "CA".
  expect(toMapLink(['1 Elm St', 'CA & co'], 'glam')).toBe(
    'https://maps.example/maps?q=1%20Elm%20St%2C%20CA%20%26%20co',
  )
})
