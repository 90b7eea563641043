import { Colors } from '@/constants/colors'
import type { AppointmentAddOn, AppointmentServiceDetails } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import { getColorById } from '@/utils/appointment-colors'
import { formatDurationMinutes } from '@/utils/dates'
import { type Cents, cents, formatMoney, fromDollars } from '@/utils/money'

/** Joins the facts about one booked thing, as in "$45 • 1h". */
const joined = (parts: string[]) => parts.join(' • ')

/** Gives each add-on once: in `byService` at the place of its service, or in `general` if that isn't booked. */
export function groupAddOns({ type, data }: AppointmentServiceDetails, addOns: AppointmentAddOn[]) {
  const services = type === 'Package' ? data.services : data
  const placeOf = (line: AppointmentAddOn) =>
    services.findIndex(({ service_id }) => service_id === line.service_id)
  return {
    byService: services.map((_, place) => addOns.filter(line => placeOf(line) === place)),
    general: addOns.filter(line => placeOf(line) === -1),
  }
}

/** The price and length of one unit, and how many there are. */
export function formatAddOnMeta({ price_cents, duration_minutes, quantity }: AppointmentAddOn): string {
  const parts = [
    price_cents > 0 && formatMoney(cents(price_cents)),
    duration_minutes > 0 && formatDurationMinutes(duration_minutes),
    quantity > 1 && `x${quantity}`,
  ]
  return joined(parts.filter(part => part !== false)) || 'Included'
}

export const formatPriceAndLength = (price: Cents, minutes: number): string =>
  joined([formatMoney(price, { short: true }), formatDurationMinutes(minutes)])

/** The price and length of everything that is booked, with all add-ons. */
export function totalOf(service: AppointmentServiceDetails, addOns: AppointmentAddOn[]) {
  const booked = entriesOf(service)
  const sum = (amounts: number[]) => amounts.reduce((all, one) => all + one, 0)
  return {
    price: cents(
      sum(booked.map(({ price }) => fromDollars(price))) +
        sum(addOns.map(line => line.price_cents * line.quantity)),
    ),
    minutes:
      sum(booked.map(({ duration }) => duration)) +
      sum(addOns.map(line => line.duration_minutes * line.quantity)),
  }
}

/** The colour of the package, or of the first service. */
export function serviceColorOf(service: AppointmentServiceDetails): string {
  const color = entriesOf(service)[0]?.appointment_color
  return color ? getColorById(color).background : Colors.primary
}
