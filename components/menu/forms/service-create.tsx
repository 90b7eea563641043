import { router } from 'expo-router'
import { useServiceCreation } from '@/hooks/data/services'
import { MenuSheet } from './menu-sheet'
import { ServiceForm } from './service-form'

export function ServiceCreateScreen() {
  const createService = useServiceCreation()
  return (
    <MenuSheet title="Add Service">
      {menu => (
        <ServiceForm
          title="Add Service"
          menu={menu}
          onSubmit={createService}
          // Relative, because the setup guide has both forms at its own addresses.
          onCreateAddOn={() => router.push('./addon-create')}
        />
      )}
    </MenuSheet>
  )
}
