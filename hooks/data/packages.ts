/*
 * Creates and updates packages through `useMenuChange`. Each hook hands it a `save` that sends the
 * change to the server and an `apply` that makes the same change in a menu it is given. The server
 * gets ids of services, while the menu holds whole service records in each package, so
 * `servicesOf` turns one into the other.
 */
import { type PackageRecord, priceAndLength } from '@/services/menu/menu'
import { createPackage, type PackageFields, updatePackage } from '@/services/menu/packages'
import { type Menu, withEntry } from '@/services/menu/whole-menu'
import { fieldsToSave } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'
import { useMenuChange } from './menu'
import { useUserId } from './user'

/**
 * The result follows the order of `ids`. An id without a service in this menu is left out.
 */
const servicesOf = ({ services }: Menu, ids: number[]) =>
  ids.flatMap(id => services.find(({ service_id }) => service_id === id) ?? [])

/** Adds a package. Trying again with the same draft key doesn't add a second one. */
export function usePackageCreation() {
  const userId = useUserId()
  const change = useMenuChange()

  return (fields: PackageFields, serviceIds: number[], draftKey: string) => {
    // Only the server's answer supplies this record, so `apply` returns the menu untouched as long
    // as `save` hasn't set it.
    let added: Omit<PackageRecord, 'services'> | undefined
    return change({
      async save() {
        added = await createPackage(userId, fields, serviceIds, draftKey)
      },
      apply: menu => {
        if (!added) return menu
        const services = servicesOf(menu, serviceIds)
        return { ...menu, packages: withEntry(menu.packages, { ...added, services }) }
      },
      failure: 'An error occurred while adding the package. Please try again.',
      adds: true,
    })
  }
}

/** Saves only what she changed, so that changes from another phone stay. */
export function usePackageUpdate() {
  const userId = useUserId()
  const change = useMenuChange()

  return (
    shown: PackageRecord,
    fields: PackageFields,
    serviceIds: number[],
    serviceChanges: ListChanges<number>,
  ) => {
    // A missing description counts as an empty text here, because that is how the form holds it.
    const changes = fieldsToSave(shown, fields, { description: shown.description ?? '' }, priceAndLength)
    return change({
      save: () => updatePackage(userId, shown.package_id, changes, serviceChanges),
      // `serviceIds` is the whole new list, whereas `serviceChanges` holds just the differences
      // for the server.
      apply: menu => ({
        ...menu,
        packages: menu.packages.map(one =>
          one.package_id === shown.package_id
            ? { ...one, ...changes, services: servicesOf(menu, serviceIds) }
            : one,
        ),
      }),
      failure: 'Unable to save package.',
      showsOnAppointments: 'name' in changes,
    })
  }
}
