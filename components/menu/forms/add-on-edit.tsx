/*
 * Opens the add-on form with an existing entry filled in. The id is looked up in the loaded menu
 * together with the services that offer the add-on, and a miss shows a message in place of the
 * form.
 */
import { useAddOnUpdate } from '@/hooks/data/add-ons'
import type { Menu } from '@/services/menu/whole-menu'
import { MissingEntry } from '../../ui/states/missing-entry'
import { AddOnForm, type AddOnWithServices } from './add-on-form'
import { MenuSheet } from './menu-sheet'

const title = 'Edit Add-on'

export const AddOnEditScreen = ({ addOnId }: { addOnId: string | undefined }) => (
  <MenuSheet title={title}>{menu => <EditAddOn menu={menu} addOnId={addOnId} />}</MenuSheet>
)

function EditAddOn({ menu, addOnId }: { menu: Menu; addOnId: string | undefined }) {
  const updateAddOn = useAddOnUpdate()
  const shown = findAddOn(menu, addOnId)
  if (!shown) return <MissingEntry message={addOnId ? 'Unable to load add-on.' : 'Add-on not found.'} />
  return (
    <AddOnForm
      title={title}
      menu={menu}
      shown={shown}
      onSubmit={(fields, serviceIds, _, serviceChanges) =>
        updateAddOn(shown.addOn, fields, serviceIds, serviceChanges)
      }
    />
  )
}

/**
 * The menu keeps add-on ids by service, so this reads the relation backwards. If service 4 lists
 * add-on "a" and service 9 lists "b" and "a", then "a" gives [4, 9]. A service without an entry is
 * skipped.
 */
function findAddOn({ addOns, services, addOnIds }: Menu, addOnId?: string): AddOnWithServices | undefined {
  const addOn = addOns.find(({ id }) => id === addOnId)
  const serviceIds = services.map(({ service_id }) => service_id)
  return addOn && { addOn, serviceIds: serviceIds.filter(id => addOnIds[id]?.includes(addOn.id)) }
}
