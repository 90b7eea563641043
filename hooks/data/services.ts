/*
 * Creates, imports and updates services and sets their add-ons, all through `useMenuChange`, plus
 * a query for how often services are booked. A service and its add-ons are stored by separate
 * calls, so the first can succeed while the second fails. Variables outside `save` record how far
 * it got, and `apply`, the messages and the alerts read them afterwards.
 */
import { queryOptions } from '@tanstack/react-query'
import { showAlert } from '@/platform/alert'
import { assignAddOnsToService, unassignAddOnsFromService } from '@/services/menu/add-ons'
import {
  createService,
  createServices,
  fetchMenuSections,
  priceAndLength,
  type ServiceFields,
  type ServiceRecord,
  updateService,
} from '@/services/menu/menu'
import { addSections } from '@/services/menu/sections'
import { fetchServiceUse } from '@/services/menu/use'
import { withEntry } from '@/services/menu/whole-menu'
import { type FoundSection, missingSections, toServices, unwantedKeys } from '@/utils/price-list'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import type { ListChanges } from '@/utils/selection'
import { useMenuChange } from './menu'
import { useUserId } from './user'

/** How often each service was booked, by its id. */
export const serviceUseQuery = (userId: string) =>
  queryOptions({ queryKey: ['serviceUse', userId], queryFn: () => fetchServiceUse(userId) })

/** Adds a service with its add-ons. Trying again with the same draft key doesn't add a second one. */
export function useServiceCreation() {
  const userId = useUserId()
  const change = useMenuChange()

  return async (fields: ServiceFields, addOnIds: string[], draftKey: string) => {
    let added: ServiceRecord | undefined
    // The add-ons that the menu will show for the new service. It becomes empty if assigning them
    // fails.
    let offered = addOnIds
    const outcome = await change({
      async save() {
        added = await createService(userId, fields, draftKey)
        // This failure is caught because the service exists by now. Otherwise the whole change
        // would be reported as failed.
        await assignAddOnsToService(userId, added.service_id, addOnIds).catch(() => {
          offered = []
        })
      },
      apply: menu =>
        added
          ? {
              ...menu,
              services: withEntry(menu.services, added),
              addOnIds: { ...menu.addOnIds, [added.service_id]: offered },
            }
          : menu,
      failure: 'Unable to add service.',
      adds: true,
    })
    // With two add-ons chosen and a failed assignment, 0 < 2 shows the alert. If none were chosen,
    // 0 < 0 doesn't.
    if (offered.length < addOnIds.length) {
      showAlert(
        'Add-ons',
        'The service was added, but not its add-ons. Please open it and choose them again.',
      )
    }
    return outcome
  }
}

/** Adds the services from a photo of her price list. A second try continues where the first one stopped. */
export function useServiceImport() {
  const userId = useUserId()
  const change = useMenuChange()

  return async (found: FoundSection[]) => {
    let count = 0
    const outcome = await change({
      async save() {
        // Read from the server each time, so sections added by an attempt that stopped halfway are
        // found again.
        const sections = await fetchMenuSections(userId)
        const missing = missingSections(found, sections)
        // The new sections have to be in the list before `toServices` runs, because it matches the
        // services with these records.
        if (missing.length) sections.push(...(await addSections(userId, missing)))
        const services = toServices(found, sections)
        await createServices(userId, services, unwantedKeys(found))
        count = services.length
      },
      // The imported records aren't collected here, so there is nothing to put into the menu.
      apply: menu => menu,
      failure: 'Failed to save services. Please try again.',
      adds: true,
    })
    if (outcome === 'saved') {
      showAlert('Success!', `Added ${count} service${count > 1 ? 's' : ''} to your menu.`)
    }
    return outcome
  }
}

/** Saves only what she changed, so that changes from another phone stay. */
export function useServiceUpdate() {
  const userId = useUserId()
  const change = useMenuChange()

  return (
    shown: ServiceRecord,
    fields: ServiceFields,
    addOnIds: string[],
    { added, removed }: ListChanges<string>,
  ) => {
    const { service_id: serviceId, description } = shown
    const changes = fieldsToSave(shown, fields, { description: description ?? '' }, priceAndLength)
    // Tells a failure of the service itself from a later one of its add-ons, so that the message
    // fits.
    let isUpdated = false
    return change({
      async save() {
        await updateService(userId, serviceId, changes)
        isUpdated = true
        await assignAddOnsToService(userId, serviceId, added)
        await unassignAddOnsFromService(userId, serviceId, removed)
      },
      // Uses the complete `addOnIds`; the server gets just what was added and removed.
      apply: menu => ({
        ...menu,
        services: menu.services.map(one => (one.service_id === serviceId ? { ...one, ...changes } : one)),
        addOnIds: { ...menu.addOnIds, [serviceId]: addOnIds },
      }),
      failure: error =>
        isUpdated
          ? 'The service was saved, but not its add-ons. Please try again.'
          : whyNot(error, 'Unable to save service.'),
      showsOnAppointments: 'name' in changes,
    })
  }
}

/** Changes which add-ons are offered with a service. */
export function useAddOnAssignment() {
  const userId = useUserId()
  const change = useMenuChange()

  return (serviceId: number, addOnIds: string[], { added, removed }: ListChanges<string>) =>
    change({
      // The two calls run in turn: if assigning fails, nothing is unassigned.
      async save() {
        await assignAddOnsToService(userId, serviceId, added)
        await unassignAddOnsFromService(userId, serviceId, removed)
      },
      apply: menu => ({ ...menu, addOnIds: { ...menu.addOnIds, [serviceId]: addOnIds } }),
      failure: 'Unable to save the add-ons of this service.',
    })
}
