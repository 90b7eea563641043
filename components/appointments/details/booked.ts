import { Colors } from '@/constants/colors'
import type { AppointmentAddOn, AppointmentServiceDetails } from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import { getColorById } from '@/utils/appointment-colors'
import { formatDurationMinutes } from '@/utils/dates'
import { type Cents, cents, formatMoney, fromDollars } from '@/utils/money'

/** Joins the facts about one booked thing, as in "$45 • 1h". */
const joined = (parts: string[]) => parts.join(' • ')

export function groupAddOns(addOns: AppointmentAddOn[]) {
  const byServiceId = new Map<string, AppointmentAddOn[]>()
  const general: AppointmentAddOn[] = []
  for (const line of addOns) {
    if (!line.service_id) {
      general.push(line)
      continue
    }
    const id = String(line.service_id)
    byServiceId.set(id, [...(byServiceId.get(id) ?? []), line])
  }
  return { byServiceId, general }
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
