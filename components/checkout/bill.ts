import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import { type Cents, cents, fromDollars } from '@/utils/money'
import { groupAddOns } from '../appointments/details/booked'

export type BillLine = {
  key: string
  name: string
  amount: Cents
  quantity: number
  kind: 'booked' | 'addOn' | 'extra' | 'custom'
  /** True when it has left her menu. */
  isGone?: boolean
}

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
  const { byServiceId, general } = groupAddOns(addOns)
  const toAddOn = (line: (typeof addOns)[number]) =>
    toLine('addOn', line.id, line.name, line.price_cents, line.quantity || 1)
  const withAddOns = (line: BillLine, serviceIds: number[]) => [
    line,
    ...serviceIds.flatMap(id => byServiceId.get(String(id)) ?? []).map(toAddOn),
  ]
  if (service.type === 'Package') {
    const { id, name, price, services } = service.data
    const line = { ...toLine('booked', String(id), name, fromDollars(price)), isGone: Number(id) <= 0 }
    const ids = services.map(({ service_id }) => service_id)
    const others = addOns.filter(({ service_id }) => service_id && !ids.includes(service_id))
    return [...withAddOns(line, ids), ...others.map(toAddOn), ...general.map(toAddOn)]
  }
  return [
    ...service.data.flatMap(({ service_id, name, price }, place) =>
      withAddOns({ ...toLine('booked', `${place}`, name, fromDollars(price)), isGone: service_id <= 0 }, [
        service_id,
      ]),
    ),
    ...general.map(toAddOn),
  ]
}

export const extraLine = ({ id, kind, name, price, quantity }: CheckoutExtraItem): BillLine =>
  toLine(kind === 'custom' ? 'custom' : 'extra', id, name, price, quantity)

export const sumOf = (lines: BillLine[]): Cents => cents(lines.reduce((sum, { amount }) => sum + amount, 0))

const times = ({ quantity }: BillLine) => (quantity > 1 ? ` x${quantity}` : '')

/** The small text above the name on an item's card. */
export function labelOf(line: BillLine): string | undefined {
  if (line.kind === 'booked') return undefined
  return line.kind === 'custom' ? 'Custom Charge' : `Add-on${times(line)}`
}

export function summaryNameOf(line: BillLine): string {
  if (line.kind === 'custom') return `${line.name} (Custom)`
  return `${line.kind === 'addOn' ? '+ ' : ''}${line.name}${times(line)}`
}
