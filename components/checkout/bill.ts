/*
 * Turns booked services, packages, add-ons and checkout extras into bill lines of one shape.
 * `toLine` builds them all and multiplies price by quantity, so `sumOf` only has to add up the
 * amounts.
 */
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import { type Cents, cents, fromDollars } from '@/utils/money'
import { groupAddOns } from '../appointments/details/booked'

/**
 * `amount` covers the whole quantity already; multiplying it again would charge too much.
 */
export type BillLine = {
  key: string
  name: string
  amount: Cents
  quantity: number
  kind: 'booked' | 'addOn' | 'extra' | 'custom'
  /** True when it has left her menu. */
  isGone?: boolean
}

/**
 * The price is for one piece, in cents. The kind in the key keeps equal ids of different kinds
 * apart.
 */
const toLine = (
  kind: BillLine['kind'],
  key: string,
  name: string,
  price: number,
  quantity = 1,
): BillLine => ({
  key: `${kind} ${key}`,
  kind,
  name,
  quantity,
  amount: cents(price * quantity),
})

/** The lines for what was booked, with each add-on after its service. */
export function bookedLines({ service, addOns }: Pick<AppointmentRecord, 'service' | 'addOns'>): BillLine[] {
  const { byService, general } = groupAddOns(service, addOns)
  const toAddOn = (line: (typeof addOns)[number]) =>
    toLine('addOn', line.id, line.name, line.price_cents, line.quantity || 1)
  // The package price stands for all its services, so they get no lines of their own, but their
  // add-ons do.
  if (service.type === 'Package') {
    const { id, name, price } = service.data
    const line = { ...toLine('booked', String(id), name, fromDollars(price)), isGone: Number(id) <= 0 }
    return [line, ...[...byService.flat(), ...general].map(toAddOn)]
  }
  // The key uses the place in the list, so a service that is booked twice still gets two different
  // keys. `byService` is read by the same place.
  const services = service.data.flatMap(({ service_id, name, price }, place) => [
    { ...toLine('booked', `${place}`, name, fromDollars(price)), isGone: service_id <= 0 },
    ...(byService[place] ?? []).map(toAddOn),
  ])
  return [...services, ...general.map(toAddOn)]
}

export const extraLine = ({ id, kind, name, price, quantity }: CheckoutExtraItem): BillLine =>
  toLine(kind === 'custom' ? 'custom' : 'extra', id, name, price, quantity)

/**
 * An empty bill gives 0.
 */
export const sumOf = (lines: BillLine[]): Cents => cents(lines.reduce((sum, { amount }) => sum + amount, 0))

const times = ({ quantity }: BillLine) => (quantity > 1 ? ` x${quantity}` : '')

/** The small text above the name on an item's card. */
export function labelOf(line: BillLine): string | undefined {
  if (line.kind === 'booked') return undefined
  return line.kind === 'custom' ? 'Custom Charge' : `Add-on${times(line)}`
}

/**
 * A booked add-on reads "+ Mask x3", the same thing added at the checkout "Mask x3". A quantity of
 * 1 isn't shown.
 */
export function summaryNameOf(line: BillLine): string {
  if (line.kind === 'custom') return `${line.name} (Custom)`
  return `${line.kind === 'addOn' ? '+ ' : ''}${line.name}${times(line)}`
}
