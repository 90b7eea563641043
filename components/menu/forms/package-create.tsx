/*
 * Hosts the shared package form in the menu sheet for a new package. It passes no `shown` record,
 * so the form starts blank, and hands the form's draft key on to the create call.
 */
import { usePackageCreation } from '@/hooks/data/packages'
import { showAlert } from '@/platform/alert'
import { MenuSheet } from './menu-sheet'
import { PackageForm } from './package-form'

const title = 'Add Package'

export function PackageCreateScreen() {
  const createPackage = usePackageCreation()
  return (
    <MenuSheet title={title}>
      {menu => (
        <PackageForm
          title={title}
          menu={menu}
          onSubmit={async (fields, serviceIds, draftKey) => {
            const outcome = await createPackage(fields, serviceIds, draftKey)
            // Only 'saved' is announced here, but every outcome goes back to the form that
            // submitted it.
            if (outcome === 'saved') showAlert('Success', 'Package added successfully.')
            return outcome
          }}
        />
      )}
    </MenuSheet>
  )
}
