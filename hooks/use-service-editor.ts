/*
 * Saves changes to a user's services, their add-ons and menu sections. The hooks return functions
 * that hand `useMenuChange` a `save` for the backend, an `apply` that derives the new menu from
 * the old one, and a failure text. Creating and importing remember the newest service id from
 * before their first try, so that a retry passes the same mark to `createServices`. Where `save`
 * takes several steps, local variables can tell `apply`, the failure text or an alert how far it
 * got.
 */
import { useRef } from 'react'
import { showAlert } from '@/platform/alert'
import { assignAddOnsToService, setAssignments } from '@/services/add-ons'
import {
  createServices,
  fetchMenuSections,
  type ServiceFields,
  type ServiceRecord,
  updateService,
} from '@/services/menu'
import { addSections } from '@/services/menu-sections'
import { withEntry } from '@/services/whole-menu'
import { type FoundSection, missingSections, toServices } from '@/utils/price-list'
import { useMenuChange } from './use-menu'
import { useUserId } from './use-supabase'

/**
 * The 0 covers an empty menu, where `Math.max` of nothing would be -Infinity. Ids 4, 9 and 7 give
 * 9.
 */
const newestOf = (services: ServiceRecord[]) => Math.max(0, ...services.map(({ service_id }) => service_id))

/** Adds a service with its add-ons: one, however many tries it takes. */
export function useServiceCreation() {
  const userId = useUserId()
  const change = useMenuChange()
  const newestBefore = useRef<number>(undefined)

  return async (fields: ServiceFields, addOnIds: string[]) => {
    let added: ServiceRecord | undefined
    let offered = addOnIds
    const outcome = await change({
      async save({ services }) {
        // Set on the first try only. If that try stored service 10 on top of 9 and then failed,
        // the next one still passes 9, even when the menu already holds 10.
        newestBefore.current ??= newestOf(services)
        const [service] = await createServices(userId, [fields], newestBefore.current)
        if (!service) throw new Error('The service was not added')
        added = service
        // The service exists by now, so a failure here must not reject `save`. The emptied
        // `offered` tells `apply` and the alert below instead.
        await assignAddOnsToService(userId, service.service_id, addOnIds).catch(() => {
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
    })
    if (offered.length < addOnIds.length) {
      showAlert(
        'Add-ons',
        'The service was added, but not its add-ons. Please open it and choose them again.',
      )
    }
    return outcome
  }
}

/** Adds what was read from her price list. A second try goes on from what the first has made. */
export function useServiceImport() {
  const userId = useUserId()
  const change = useMenuChange()
  const newestBefore = useRef<number>(undefined)

  return (found: FoundSection[]) =>
    change({
      async save({ services }) {
        newestBefore.current ??= newestOf(services)
        const sections = await fetchMenuSections(userId)
        const missing = missingSections(found, sections)
        // New sections join the list first, because `toServices` gets it to place the services.
        if (missing.length) sections.push(...(await addSections(userId, missing)))
        await createServices(userId, toServices(found, sections), newestBefore.current)
      },
      apply: menu => menu,
      failure: 'Failed to save services. Please try again.',
    })
}

export function useServiceUpdate() {
  const userId = useUserId()
  const change = useMenuChange()

  return (serviceId: number, fields: ServiceFields, addOnIds: string[]) => {
    let isUpdated = false
    return change({
      async save() {
        await updateService(userId, serviceId, fields)
        // From here on, a failure concerns just the add-ons, and the message says so.
        isUpdated = true
        await setAssignments(userId, serviceId, addOnIds)
      },
      apply: menu => ({
        ...menu,
        services: menu.services.map(one => (one.service_id === serviceId ? { ...one, ...fields } : one)),
        addOnIds: { ...menu.addOnIds, [serviceId]: addOnIds },
      }),
      failure: () =>
        isUpdated
          ? 'The service was saved, but not its add-ons. Please try again.'
          : 'Unable to save service.',
    })
  }
}

/** Offers exactly these add-ons with the service. */
export function useAddOnAssignment() {
  const userId = useUserId()
  const change = useMenuChange()

  return (serviceId: number, addOnIds: string[]) =>
    change({
      save: () => setAssignments(userId, serviceId, addOnIds),
      // The computed key comes after the spread, so it replaces this service's list and keeps the
      // others.
      apply: menu => ({ ...menu, addOnIds: { ...menu.addOnIds, [serviceId]: addOnIds } }),
      failure: 'Unable to save the add-ons of this service.',
    })
}
