/*
 * Checks which fields `changedBooking` reports for saving, and with what length and price. Most
 * cases start from one visit that is deliberately longer than its services add up to, so a kept
 * length can be told from a recalculated one. Later cases vary the booked service or its add-ons,
 * or feed the changes of a first call into a second as those of a lost try.
 */
import { expect, test } from 'vitest'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { changedBooking, type Edit } from './changed-booking'

const entry = { menu_id: null, appointment_color: 1, use_section_color: false }
const cut = { ...entry, service_id: 1, name: 'Cut', duration: 45, price: 45.5 }
const perm = { ...entry, service_id: 2, name: 'Perm', duration: 90, price: 30 }
/** Has left her menu since it was booked. */
const wax = { ...entry, service_id: -31, name: 'Wax', duration: 20, price: 25 }
const both = { ...entry, id: 7, name: 'Both', duration: 120, price: 70, services: [] }

/**
 * The menu's current terms, 9.00 and 20 minutes. They differ from those of the booked gloss line,
 * so the expected totals reveal which of the two was used.
 */
const addOn = { description: null, price_cents: 900, duration_minutes: 20, max_quantity: 2 }
const gloss = { ...addOn, id: 'gloss', name: 'Gloss' }
const mask = { ...addOn, id: 'mask', name: 'Mask' }

/** Booked when the gloss was cheaper. */
const glossLine = {
  service_id: 1,
  add_on_id: 'gloss',
  quantity: 1,
  name: 'Gloss',
  description: null,
  price_cents: 250,
  duration_minutes: 10,
}
/**
 * Runs past midnight for 75 minutes, though the cut and the gloss take only 45 + 10 = 55. The
 * price is 45.50 + 2.50 = 48.
 */
const appointment = {
  start_time: '23:30:00',
  end_time: '00:45:00',
  price: 48,
  service: { type: 'Service', data: [cut] },
  addOns: [{ ...glossLine, id: '1', appointment_id: 5 }],
} as unknown as AppointmentRecord

const services = (...data: (typeof cut)[]) => ({ type: 'Service' as const, data })

// Another service brings the length back to the sum of its parts: cut, perm and the booked gloss
// make 45 + 90 + 10 = 145. A second gloss only adds its own 10 minutes to the 75, which gives 85.
// A length of 75 that she sets herself equals the booked one, so no duration is saved.
test.each<[string, Edit, object]>([
  ['nothing touched', {}, {}],
  ['a length that she sets herself', { minutes: 90 }, { duration: 90 }],
  ['the same services chosen again', { service: services(cut) }, {}],
  [
    'add-ons of another service, while the booked one is off',
    { service: services(perm), addOns: { 1: { gloss: 1 }, 2: { mask: 1 } } },
    {
      duration: 110,
      price: 39,
      service: services(perm),
      addOns: [expect.objectContaining({ service_id: 2, add_on_id: 'mask' })],
    },
  ],
  [
    'one more of a booked add-on, at the price it was booked for',
    { addOns: { 1: { gloss: 2 } } },
    { duration: 85, price: 50.5, addOns: [{ ...glossLine, quantity: 2 }] },
  ],
  ['a length that she has set stays', { addOns: { 1: {} }, minutes: 75 }, { price: 45.5, addOns: [] }],
  [
    'another service',
    { service: services(cut, perm) },
    { duration: 145, price: 78, service: services(cut, perm) },
  ],
  [
    'a package, which has no add-ons',
    { service: { type: 'Package', data: both } },
    { duration: 120, price: 70, service: { type: 'Package', data: both }, addOns: [] },
  ],
])('only what has changed is saved: %s', (_, edit, changes) => {
  expect(changedBooking(appointment, edit, [gloss, mask]).changes).toEqual(changes)
})

// Add-ons shift the booked length by their difference. Until 02:30 the visit takes 180 minutes:
// 180 + 30 - 10 = 200 with the mask, and 180 - 10 = 170 without the gloss. Until 23:50 it takes
// 20, and the 10 that would be left are raised to 15.
test.each<[string, string, Edit['addOns'], number]>([
  ['a lengthened visit gets longer by another add-on', '02:30:00', { 1: { gloss: 1, mask: 1 } }, 200],
  ['and shorter by one that she takes off', '02:30:00', {}, 170],
  ['but a quarter of an hour remains', '23:50:00', {}, 15],
])('%s', (_, end_time, addOns, duration) => {
  const visit = { ...appointment, end_time }
  expect(changedBooking(visit, { addOns }, [gloss, mask]).changes).toMatchObject({ duration })
})

test('a service that has left the menu stays booked beside another, without add-ons of its own', () => {
  const visit = { ...appointment, service: services(wax), addOns: [] }
  // Wax counts towards length and price, 20 + 90 and 25 + 30, but its negative id keeps it out of
  // `offered`.
  const { offered, changes } = changedBooking(visit, { service: services(wax, perm) }, [gloss])
  expect(changes).toEqual({ duration: 110, price: 55, service: services(wax, perm) })
  expect(Object.keys(offered)).toEqual(['2'])
})

// The add-on here has no service id, so it may belong to the whole visit or to a service that has
// left the menu. It is dropped only when the booked choice had such a service and the new one has
// none.
test.each<[string, ReturnType<typeof services>, Edit, object]>([
  [
    'the add-on of a service that has left the menu goes with it',
    services(wax),
    { service: services(cut) },
    { duration: 45, price: 45.5, service: services(cut), addOns: [] },
  ],
  [
    'it stays while that service does',
    services(wax),
    { service: services(wax, perm) },
    { duration: 120, price: 57.5, service: services(wax, perm) },
  ],
  [
    'an add-on of the whole visit stays whatever she chooses',
    services(perm),
    { service: services(cut) },
    { duration: 55, price: 48, service: services(cut) },
  ],
])('%s', (_, service, edit, changes) => {
  const visit = { ...appointment, service, addOns: [{ ...appointment.addOns[0], service_id: null }] }
  expect(changedBooking(visit as AppointmentRecord, edit, [gloss]).changes).toEqual(changes)
})

// The expected fields are those of the first try, with the booked values in them. The package try
// had sent an empty add-on list, so the original list must be sent to restore it.
test.each<[string, Edit, Edit, object]>([
  [
    'another service',
    { service: services(cut, perm) },
    { service: services(cut) },
    { duration: 75, price: 48, service: services(cut) },
  ],
  [
    'a package',
    { service: { type: 'Package', data: both } },
    { service: services(cut) },
    { duration: 75, price: 48, service: services(cut), addOns: appointment.addOns },
  ],
  ['a length', { minutes: 60 }, { minutes: 75 }, { duration: 75 }],
])('what she sets back after a lost answer is saved as it was: %s', (_, tried, edit, changes) => {
  const { changes: sent } = changedBooking(appointment, tried, [gloss])
  expect(changedBooking(appointment, edit, [gloss], sent).changes).toEqual(changes)
})

// The cut counts twice but its gloss once: 45 + 45 + 90 + 10 = 190 minutes, and 91 + 30 + 2.50 =
// 123.50.
test('a service that is booked twice keeps one add-on', () => {
  const visit = { ...appointment, service: services(cut, cut) }
  const { changes } = changedBooking(visit, { service: services(cut, cut, perm) }, [gloss])
  expect(changes).toEqual({ duration: 190, price: 123.5, service: services(cut, cut, perm) })
})

test('a package set back after a lost answer has its add-ons again', () => {
  const service = { type: 'Package' as const, data: both }
  const visit = { ...appointment, service }
  const { changes: sent } = changedBooking(visit, { service: services(perm) }, [])
  // The mask is left over from the perm. A package ignores chosen add-ons, so the booked gloss
  // returns and the price is 70 + 2.50.
  const edit = { service, addOns: { 2: { mask: 1 } } }
  expect(changedBooking(visit, edit, [mask], sent).changes).toEqual({
    duration: 75,
    price: 72.5,
    service,
    addOns: visit.addOns,
  })
})

// Services are compared in any order, so this counts as no change. Otherwise the length would fall
// from the menu's 110 minutes into the saved fields in place of the booked 75.
test('a lengthened visit keeps its length when she takes a service off and puts it back', () => {
  const visit = { ...appointment, service: services(wax, perm), addOns: [] }
  expect(changedBooking(visit, { service: services(perm, wax) }, []).changes).toEqual({})
})

// With an empty menu, the offer is built from the booked line alone, at its booked price.
test('booked add-ons can be changed without the menu', () => {
  const { offered, changes } = changedBooking(appointment, { minutes: 30 }, [])
  expect(offered).toMatchObject({ 1: [{ name: 'Gloss', price_cents: 250 }] })
  expect(changes).toEqual({ duration: 30 })
})
