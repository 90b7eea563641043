import { type AddOnFields, createAddOn, updateAddOn } from '@/services/menu/add-ons'
import type { AddOnRecord } from '@/services/menu/menu'
import { type Menu, withEntry } from '@/services/menu/whole-menu'
import { fieldsToSave } from '@/utils/records'
import type { ListChanges } from '@/utils/selection'
import { useMenuChange } from './menu'
import { useUserId } from './user'

const failure = 'Unable to save add-on.'

/** Adds or replaces the add-on, and offers it with these services only. */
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

/** Adds an add-on. Trying again with the same draft key doesn't add a second one. */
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
      failure,
      adds: true,
    })
  }
}

/** Saves only what she changed, so that changes from another phone stay. */
export function useAddOnUpdate() {
  const change = useMenuChange()

  return (
    shown: AddOnRecord,
    fields: AddOnFields,
    serviceIds: number[],
    serviceChanges: ListChanges<number>,
  ) => {
    const changes = fieldsToSave(shown, fields)
    let addOn = { ...shown, ...changes }
    return change({
      async save() {
        addOn = await updateAddOn(shown.id, changes, serviceChanges)
      },
      apply: menu => withAddOn(menu, addOn, serviceIds),
      failure,
    })
  }
}
