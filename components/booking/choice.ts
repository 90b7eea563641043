import type {
  AppointmentAddOn,
  AppointmentServiceDetails,
  BookedPackage,
  BookedService,
} from '@/services/appointments/appointments'
import { entriesOf } from '@/services/appointments/booked'
import type { AddOnRecord, PackageRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import { type Cents, cents, fromDollars } from '@/utils/money'

export const toBookedPackage = ({ package_id, ...entry }: PackageRecord): BookedPackage => ({
  ...entry,
  id: package_id,
})

/** The packages that she can book, and charge at the checkout. */
export const bookablePackages = ({ packages, schoolPackages }: Menu): PackageRecord[] => [
  ...packages,
  ...schoolPackages,
]

/** The chosen services, in the order she chose them. Empty for a package, which has no add-ons either. */
export const servicesOf = (choice: AppointmentServiceDetails | null): BookedService[] =>
  choice?.type === 'Service' ? choice.data : []

/** Add-ons belong to a service, so one that is booked twice has them once. */
export const withoutRepeats = (services: BookedService[]): BookedService[] =>
  services.filter(
    (one, place) => services.findIndex(({ service_id }) => service_id === one.service_id) === place,
  )

/**
 * Splits a choice that was refused into what can be saved and the names of what has left her menu since it was chosen.
 * What was booked before it left the menu can stay, but if nothing else is missing, it has left the visit as well.
 */
export function splitByMenu(
  choice: AppointmentServiceDetails | null,
  menu: Menu,
): { left: AppointmentServiceDetails | null; gone: string[] } {
  if (choice?.type === 'Package') {
    const isThere =
      Number(choice.data.id) < 0 ||
      bookablePackages(menu).some(({ package_id }) => String(package_id) === String(choice.data.id))
    return isThere ? { left: choice, gone: [] } : { left: null, gone: [choice.data.name] }
  }
  const chosen = servicesOf(choice)
  const missing = chosen.filter(one => menu.services.every(({ service_id }) => service_id !== one.service_id))
  const lately = missing.filter(({ service_id }) => service_id > 0)
  const gone = lately.length ? lately : missing
  const data = chosen.filter(one => !gone.includes(one))
  return { left: data.length ? { type: 'Service', data } : null, gone: gone.map(({ name }) => name) }
}

/** An add-on that she can choose, with its price, length and highest quantity. */
export type OfferedAddOn = Pick<
  AddOnRecord,
  'id' | 'name' | 'description' | 'price_cents' | 'duration_minutes' | 'max_quantity'
>

/** The add-ons to choose from, by service id. */
export type OfferedAddOns = Record<number, OfferedAddOn[]>

/** Finds the add-ons that are assigned to each service, in the order of the menu. */
export const addOnsByService = ({ addOns, addOnIds }: Menu): OfferedAddOns =>
  Object.fromEntries(
    Object.entries(addOnIds).map(([serviceId, ids]) => [
      serviceId,
      addOns.filter(({ id }) => ids.includes(id)),
    ]),
  )

/** How many of each add-on are chosen, by service id and add-on id. Zeros are left out. */
export type AddOnQuantities = Record<number, Record<string, number>>

/** Drops the add-ons of services that are no longer chosen. */
export const keepChosen = (
  quantities: AddOnQuantities,
  choice: AppointmentServiceDetails | null,
): AddOnQuantities =>
  Object.fromEntries(
    servicesOf(choice).flatMap(({ service_id }) => {
      const ofService = quantities[service_id]
      return ofService ? [[service_id, ofService]] : []
    }),
  )

/** An add-on as the appointment records it. */
export type AddOnLine = Omit<AppointmentAddOn, 'id' | 'appointment_id'>

export const addOnLines = (
  choice: AppointmentServiceDetails | null,
  quantities: AddOnQuantities,
  offered: OfferedAddOns,
): AddOnLine[] =>
  withoutRepeats(servicesOf(choice)).flatMap(({ service_id }) =>
    Object.entries(quantities[service_id] ?? {}).flatMap(([add_on_id, quantity]) => {
      const addOn = offered[service_id]?.find(({ id }) => id === add_on_id)
      if (!addOn) return []
      const { name, description, price_cents, duration_minutes } = addOn
      return [{ service_id, add_on_id, quantity, name, description, price_cents, duration_minutes }]
    }),
  )

export const minutesOf = (addOns: Pick<AddOnLine, 'duration_minutes' | 'quantity'>[]): number =>
  addOns.reduce((sum, line) => sum + line.duration_minutes * line.quantity, 0)

/** The length in minutes; 0 without a choice. If the menu gives no length, it counts as an hour. */
export function lengthOf(choice: AppointmentServiceDetails | null, addOns: AddOnLine[]): number {
  if (!choice) return 0
  const ofEntries = entriesOf(choice).reduce((sum, { duration }) => sum + duration, 0)
  return ofEntries + minutesOf(addOns) || 60
}

export function priceOf(choice: AppointmentServiceDetails | null, addOns: AddOnLine[]): Cents {
  const ofEntries = choice ? entriesOf(choice).map(({ price }) => fromDollars(price)) : []
  const ofAddOns = addOns.map(line => line.price_cents * line.quantity)
  return cents([...ofEntries, ...ofAddOns].reduce((sum, one) => sum + one, 0))
}
