import type { AppointmentRecord, AppointmentServiceDetails } from '@/services/appointments/appointments'
import type { BookingChanges } from '@/services/appointments/booking'
import { getDurationMinutes } from '@/utils/dates'
import { toDollars } from '@/utils/money'
import {
  type AddOnLine,
  type AddOnQuantities,
  addOnLines,
  lengthOf,
  minutesOf,
  type OfferedAddOn,
  priceOf,
  servicesOf,
} from '../choice'

type Choice = AppointmentServiceDetails | null

/** What she has changed so far. Everything else is still as booked. */
export type Edit = {
  service?: Choice
  addOns?: AddOnQuantities
  /** The length that she has set herself. Without it, the length follows from her choice. */
  minutes?: number
}

/** In minutes. */
const shortest = 15

type Booked = AppointmentRecord['addOns']

function quantitiesOf(addOns: Booked): AddOnQuantities {
  const quantities: AddOnQuantities = {}
  for (const { service_id, add_on_id, quantity } of addOns) {
    if (service_id === null) continue
    const earlier = quantities[service_id]
    quantities[service_id] = { ...earlier, [add_on_id]: (earlier?.[add_on_id] ?? 0) + quantity }
  }
  return quantities
}

/** All her add-ons. Those already booked with this service keep the price and length they were booked with. */
function offerWith(serviceId: number, addOns: Booked, menu: OfferedAddOn[]): OfferedAddOn[] {
  const booked = addOns
    .filter(({ service_id }) => service_id === serviceId)
    .map(({ add_on_id: id, name, description, price_cents, duration_minutes }) => {
      const max_quantity = menu.find(addOn => addOn.id === id)?.max_quantity ?? null
      return { id, name, description, price_cents, duration_minutes, max_quantity }
    })
  const others = menu.filter(({ id }) => booked.every(addOn => addOn.id !== id))
  return [...booked, ...others]
}

const describeAddOns = (lines: Pick<AddOnLine, 'service_id' | 'add_on_id' | 'quantity'>[]) =>
  lines
    .map(({ service_id, add_on_id, quantity }) => `${service_id} ${add_on_id} ${quantity}`)
    .sort()
    .join()

/** In any order, since a service that she takes off by mistake comes back at the end. */
const describeChoice = (service: Choice) =>
  service?.type === 'Package'
    ? `package ${service.data.id}`
    : servicesOf(service)
        .map(({ service_id }) => service_id)
        .sort()
        .join()

const hasDeleted = (service: Choice) => servicesOf(service).some(({ service_id }) => service_id < 0)

/**
 * Applies her edit to the appointment. `changes` has only what needs to be saved. If the answer to an earlier try was
 * lost, that is also every field it had `sent`, and `appointment` is the one from before that try.
 */
export function changedBooking(
  appointment: AppointmentRecord,
  edit: Edit,
  menu: OfferedAddOn[],
  sent: BookingChanges = {},
) {
  const { start_time, end_time, addOns } = appointment
  const service = edit.service === undefined ? appointment.service : edit.service
  const services = servicesOf(service)
  // An add-on can't be booked with a service that has left her menu.
  const offered = Object.fromEntries(
    services
      .filter(({ service_id }) => service_id > 0)
      .map(({ service_id }) => [service_id, offerWith(service_id, addOns, menu)]),
  )
  // Those of services that she has taken off are still among them, in case she puts one back.
  const quantities = edit.addOns ?? quantitiesOf(addOns)
  // Add-ons without a service belong to the whole appointment, whatever services it has. But they may also be those of a
  // service that has left her menu, and then they go with it.
  const keepsOfAll = services.length > 0 && (hasDeleted(service) || !hasDeleted(appointment.service))
  const ofAll = keepsOfAll ? addOns.filter(({ service_id }) => service_id === null) : []

  const hasOtherService = describeChoice(service) !== describeChoice(appointment.service)
  // What she hasn't touched stays as it is. With a package, she can't touch any.
  const hasChosen = hasOtherService || (edit.addOns !== undefined && service?.type === 'Service')
  const lines: AddOnLine[] = hasChosen ? [...ofAll, ...addOnLines(service, quantities, offered)] : addOns
  const hasOtherAddOns = describeAddOns(lines) !== describeAddOns(addOns)
  const isOther = hasOtherService || hasOtherAddOns
  const length = getDurationMinutes(start_time, end_time)
  // She may have made the visit longer or shorter than the menu says. Only other services put an end to that.
  const following = () => {
    if (hasOtherService) return lengthOf(service, lines)
    return hasOtherAddOns ? Math.max(shortest, length + minutesOf(lines) - minutesOf(addOns)) : length
  }
  const minutes = edit.minutes ?? following()
  const price = priceOf(service, lines)

  const changes: BookingChanges = {
    ...((minutes !== length || sent.duration !== undefined) && { duration: minutes }),
    ...((isOther || sent.price !== undefined) && { price: toDollars(price) }),
    ...((hasOtherService || sent.service) && service && { service }),
    ...((hasOtherAddOns || sent.addOns) && { addOns: lines }),
  }
  return { service, services, offered, quantities, minutes, price, changes }
}
