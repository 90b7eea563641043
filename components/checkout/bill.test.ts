/*
 * Checks the order, the names and the sums of bill lines for booked services, a package and an
 * extra. Prices of services and packages are in dollars, those of add-ons in cents.
 */
import { expect, test } from 'vitest'
import type { AppointmentAddOn, BookedService } from '@/services/appointments/appointments'
import { cents } from '@/utils/money'
import { bookedLines, extraLine, summaryNameOf, sumOf } from './bill'

const entry = { duration: 60, menu_id: 1, appointment_color: 1, use_section_color: false }
const cut: BookedService = { ...entry, service_id: 7, name: 'Cut', price: 45.5 }
const color: BookedService = { ...entry, service_id: 8, name: 'Color', price: 80 }
const addOn = (
  id: string,
  service_id: number | null,
  price_cents: number,
  quantity: number,
): AppointmentAddOn => ({
  id,
  service_id,
  add_on_id: id,
  appointment_id: 1,
  name: `Add-on ${id}`,
  description: null,
  price_cents,
  quantity,
  duration_minutes: 0,
})
/**
 * The first belongs to no service, the second to the cut and the third to a service that isn't
 * booked. The last two cases must still be billed.
 */
const addOns = [addOn('a', null, 500, 1), addOn('b', 7, 1500, 2), addOn('c', 9, 250, 1)]

test('each add-on stands after its service, and all of them count', () => {
  const lines = bookedLines({ service: { type: 'Service', data: [cut, color] }, addOns })
  expect(lines.map(summaryNameOf)).toEqual(['Cut', '+ Add-on b x2', 'Color', '+ Add-on a', '+ Add-on c'])
  expect(sumOf(lines)).toBe(4550 + 3000 + 8000 + 500 + 250)
})

test('a package counts once, with the add-ons of all its services', () => {
  const data = { ...entry, id: 'p', name: 'Makeover', price: 100, services: [cut, color] }
  // One line for the package and three for add-ons. The prices of the cut and the color must not
  // be added to its 100 dollars.
  const lines = bookedLines({ service: { type: 'Package', data }, addOns })
  expect(lines).toHaveLength(4)
  expect(sumOf(lines)).toBe(10_000 + 3000 + 250 + 500)
})

test('a charge that she adds at the checkout counts with its quantity', () => {
  // 3 x 500 gives 1500. An add-on from the checkout has no "+ " before its name, unlike a booked
  // one.
  const line = extraLine({ id: '1', kind: 'addOn', name: 'Mask', price: cents(500), quantity: 3 })
  expect([summaryNameOf(line), line.amount]).toEqual(['Mask x3', 1500])
})
