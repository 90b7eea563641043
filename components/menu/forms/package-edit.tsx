/*
 * Opens an existing package in the shared package form. The menu sheet supplies the menu, the
 * package is looked up in it by id, and the form's list changes go to the update call along with
 * the record as it was.
 */
import { usePackageUpdate } from '@/hooks/data/packages'
import type { Menu } from '@/services/menu/whole-menu'
import { MissingEntry } from '../../ui/states/missing-entry'
import { MenuSheet } from './menu-sheet'
import { PackageForm } from './package-form'

const title = 'Edit Package'

export const PackageEditScreen = ({ packageId }: { packageId: number }) => (
  <MenuSheet title={title}>{menu => <EditPackage menu={menu} packageId={packageId} />}</MenuSheet>
)

function EditPackage({ menu, packageId }: { menu: Menu; packageId: number }) {
  const updatePackage = usePackageUpdate()
  const shown = menu.packages.find(one => one.package_id === packageId)
  // An id of 0 or NaN is falsy and gives 'Package not found.', while an id such as 12 that the
  // menu lacks gives 'Unable to load package.'
  if (!shown) return <MissingEntry message={packageId ? 'Unable to load package.' : 'Package not found.'} />
  return (
    <PackageForm
      title={title}
      menu={menu}
      shown={shown}
      onSubmit={(fields, serviceIds, _, serviceChanges) =>
        updatePackage(shown, fields, serviceIds, serviceChanges)
      }
    />
  )
}
