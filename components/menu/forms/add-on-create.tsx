/*
 * Opens an empty add-on form once the menu is there, and passes what it submits to the creation
 * hook.
 */
import { useAddOnCreation } from '@/hooks/data/add-ons'
import { AddOnForm } from './add-on-form'
import { MenuSheet } from './menu-sheet'

const title = 'Create Add-on'

export function AddOnCreateScreen() {
  const createAddOn = useAddOnCreation()
  return (
    <MenuSheet title={title}>
      {menu => <AddOnForm title={title} menu={menu} onSubmit={createAddOn} />}
    </MenuSheet>
  )
}
