/*
 * Checks what the details screen shows about booked things: the text of an add-on, the total, the
 * grouping of add-ons and the colour. Two small builders make partial records, which each test
 * feeds to the functions as a single service list or as a package, since both shapes must give
 * matching results.
 */
import { expect, test, vi } from 'vitest'
import type { AppointmentAddOn, BookedPackage, BookedService } from '@/services/appointments/appointments'
import { formatAddOnMeta, groupAddOns, serviceColorOf, totalOf } from './booked'

// Vitest lifts this above the imports, so the real module never loads here. The import from it
// above is types only and needs nothing at run time.
vi.mock('@/services/appointments/appointments', () => ({}))

/**
 * Add-on prices are in cents, while the prices that `entry` takes are in dollars.
 */
const line = (part: Partial<AppointmentAddOn>) =>
  ({ service_id: null, quantity: 1, price_cents: 0, duration_minutes: 0, ...part }) as AppointmentAddOn

/**
 * Pass null for no colour, because undefined would bring back the default of 2.
 */
const entry = (price: number, duration: number, appointment_color: number | null = 2) =>
  ({ price, duration, appointment_color }) as BookedService & BookedPackage

// The price is that of one unit, so two at 1000 cents read $10.00 and not $20.00. Zero amounts and
// a quantity of 1 are left out.
test.each([
  [{ price_cents: 1000, quantity: 2 }, '$10.00 • x2'],
  [{ price_cents: 1250, duration_minutes: 90 }, '$12.50 • 1h 30m'],
  [{}, 'Included'],
])('an add-on of %j reads "%s"', (part, text) => expect(formatAddOnMeta(line(part))).toBe(text))

test('the total counts every unit of every add-on, in whole cents', () => {
  const addOns = [line({ price_cents: 1000, duration_minutes: 10, quantity: 2 })]
  const services = [entry(64.99, 60), entry(8.63, 30)]
  // 6499 + 863 + 2 × 1000 = 9362 cents, and 60 + 30 + 2 × 10 = 110 minutes.
  expect(totalOf({ type: 'Service', data: services }, addOns)).toEqual({ price: 9362, minutes: 110 })
  expect(totalOf({ type: 'Package', data: entry(57.5, 45) }, addOns)).toEqual({ price: 7750, minutes: 65 })
})

test('each add-on stands once under its service, or under none if that is not booked', () => {
  const [cut, perm] = [
    { ...entry(1, 1), service_id: 1 },
    { ...entry(1, 1), service_id: 2 },
  ]
  // `mask` belongs to no service and `wash` to one that isn't booked, so both end up in `general`.
  const [gloss, mask, wash] = [line({ service_id: 2 }), line({ service_id: null }), line({ service_id: 9 })]
  const groups = { byService: [[], [gloss], []], general: [mask, wash] }
  // `perm` is booked twice, yet `gloss` may stand only under the first of the two.
  const data = [cut, perm, perm]
  expect(groupAddOns({ type: 'Service', data }, [gloss, mask, wash])).toEqual(groups)
  const both = { ...entry(1, 1), services: data }
  expect(groupAddOns({ type: 'Package', data: both }, [gloss, mask, wash])).toEqual(groups)
})

test("a first service without a colour gets the app's own", () => {
  // The second service has a colour, but only the first one counts.
  expect(serviceColorOf({ type: 'Service', data: [entry(1, 1, null), entry(1, 1)] })).toBe('#758BFD')
  expect(serviceColorOf({ type: 'Package', data: entry(1, 1) })).toBe('#DBE2FC')
})
