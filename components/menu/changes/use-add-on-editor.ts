import { useMenuChange } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { type AddOnFields, createAddOn, updateAddOn } from '@/services/menu/add-ons'
import { SERVICE_EVENTS } from '@/services/menu/events'
import type { AddOnRecord } from '@/services/menu/menu'
import { type Menu, withEntry } from '@/services/menu/whole-menu'
import { changedFields } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'

const event = SERVICE_EVENTS.ADDONS_UPDATED
const failure = 'Unable to save add-on.'

/** The menu with the add-on offered by exactly these services. */
const withAddOn = (menu: Menu, addOn: AddOnRecord, serviceIds: number[]): Menu => ({
  ...menu,
  addOns: withEntry(menu.addOns, addOn),
  addOnIds: Object.fromEntries(
    menu.services.map(({ service_id }) => {
      const others = (menu.addOnIds[service_id] ?? []).filter(id => id !== addOn.id)
      return [service_id, serviceIds.includes(service_id) ? [...others, addOn.id] : others]
    }),
  ),
})

/** Adds an add-on: one for each draft, however many tries it takes. */
export function useAddOnCreation() {
  const userId = useUserId()
  const change = useMenuChange()

  return (fields: AddOnFields, serviceIds: number[], draftKey: string) => {
    let added: AddOnRecord | undefined
    return change({
      async save() {
        added = await createAddOn(userId, { ...fields, id: draftKey }, serviceIds)
      },
      apply: menu => (added ? withAddOn(menu, added, serviceIds) : menu),
      event,
      failure,
    })
  }
}

/** Writes what differs from the add-on that she was shown, so that it takes back no change made elsewhere. */
export function useAddOnUpdate() {
  const change = useMenuChange()

  return (
    shown: AddOnRecord,
    fields: AddOnFields,
    serviceIds: number[],
    serviceChanges: ListChanges<number>,
  ) => {
    const changes = changedFields(fields, shown)
    let addOn = { ...shown, ...changes }
    return change({
      async save() {
        addOn = await updateAddOn(shown.id, changes, serviceChanges)
      },
      apply: menu => withAddOn(menu, addOn, serviceIds),
      event,
      failure,
    })
  }
}
