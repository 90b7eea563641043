/*
 * Creates a package from what she enters in the form, inside the frame that supplies her menu, and
 * hands the outcome back to the form.
 */
import { showAlert } from '@/platform/alert'
import { dropEntries } from '@/services/backend/device-store'
import { usePackageCreation } from '../changes/use-package-editor'
import { MenuSheet } from './menu-sheet'
import { PackageForm } from './package-form'

const title = 'Add Package'
const selectionKey = 'package_selected_services'

export function PackageCreateScreen() {
  const createPackage = usePackageCreation()
  return (
    <MenuSheet title={title}>
      {menu => (
        <PackageForm
          title={title}
          menu={menu}
          selectionKey={selectionKey}
          onSubmit={async (fields, serviceIds, draftKey) => {
            // The next new package, which she may open meanwhile, has a choice of its own.
            await dropEntries([selectionKey])
            // The chosen ids came in as an argument, so dropping the stored selection beforehand
            // doesn't take them away from this call.
            const outcome = await createPackage(fields, serviceIds, draftKey)
            if (outcome === 'saved') showAlert('Success', 'Package added successfully.')
            return outcome
          }}
        />
      )}
    </MenuSheet>
  )
}
