/*
 * Takes a reader's reply through its whole course: checked and turned into sections, compared with
 * the sections she has, and turned into services to save. Replies are plain objects here, so they
 * can be incomplete or wrong.
 */
import { expect, test } from 'vitest'
import { type FoundSection, missingSections, toPriceList, toServices } from './price-list'

const section = (name: string, ...services: object[]) => ({ name, services })

/**
 * Throws on a refused reply, so that the tests below can use the sections without checking for
 * undefined.
 */
function read(...sections: object[]): FoundSection[] {
  const list = toPriceList({ sections, total_services: 9 })
  if (!list) throw new Error('This is no price list.')
  return list.sections
}

test.each([
  [{ message: 'No text found' }],
  [{ sections: 'Nails' }],
  [{ sections: [{ name: 'Nails' }] }],
  [{ sections: [null] }],
])('%j is not a price list', reply => expect(toPriceList(reply)).toBeUndefined())

test('a heading without services is left out', () => {
  expect(read(section(''), section('Nails', { name: 'Gel' }))).toMatchObject([{ name: 'Nails' }])
})

// A duration of 0 is read as an amount, yet it ends as 60 just like a missing one, while a missing
// price becomes 0.
test('what the picture leaves out is filled in', () => {
  const found = read(
    section(
      'Nails',
      { name: 'Gel', description: null },
      { name: 'Art', price: 12.5, duration: 0, price_type: 'Varies' },
    ),
  )
  const [gel, art] = toServices(found, [{ menu_id: 4, name: 'Nails' }])
  const plain = { description: '', price_type: 'Fixed', duration: 60, duration_type: 'Fixed', menu_id: 4 }
  expect(gel).toMatchObject({ ...plain, name: 'Gel', price: 0 })
  expect(art).toMatchObject({ ...plain, name: 'Art', price: 12.5, price_type: 'Varies' })
})

test('each heading that is new to her becomes one section, unless its name is reserved', () => {
  const found = read(
    section('Nails', { name: 'Gel' }),
    section('NAILS ', { name: 'Art' }),
    section('Packages', { name: 'Bridal day' }),
    section('', { name: 'Talk' }),
    section('brows', { name: 'Tint' }),
    section('Lashes', { name: 'Lift' }),
  )
  // Deselects "Lift", the only service under "Lashes", so that heading needs no section and the
  // service is not saved.
  for (const service of found.at(-1)?.services ?? []) service.isSelected = false

  expect(missingSections(found, [{ menu_id: 1, name: 'Brows' }])).toMatchObject([{ name: 'Nails' }])
  const sections = [
    { menu_id: 1, name: 'Brows' },
    { menu_id: 2, name: 'Packages' },
    { menu_id: 3, name: 'Nails' },
  ]
  // "Bridal day" gets null although a section "Packages" exists: a reserved heading is ruled out
  // before sections are searched.
  expect(toServices(found, sections).map(({ name, menu_id }) => [name, menu_id])).toEqual([
    ['Gel', 3],
    ['Art', 3],
    ['Bridal day', null],
    ['Talk', null],
    ['Tint', 1],
  ])
})
