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
            // She may open another new package while this one is being saved: it must not start with the same services.
            await dropEntries([selectionKey])
            const outcome = await createPackage(fields, serviceIds, draftKey)
            if (outcome === 'saved') showAlert('Success', 'Package added successfully.')
            return outcome
          }}
        />
      )}
    </MenuSheet>
  )
}
