import { useServiceCreation } from '@/hooks/data/services'
import { openAddOnForm } from '../menu-forms'
import { MenuSheet } from './menu-sheet'
import { ServiceForm } from './service-form'

export function ServiceCreateScreen() {
  const createService = useServiceCreation()
  return (
    <MenuSheet title="Add Service">
      {menu => (
        <ServiceForm title="Add Service" menu={menu} onSubmit={createService} onCreateAddOn={openAddOnForm} />
      )}
    </MenuSheet>
  )
}
