/*
 * Opens an existing service in the shared service form. The service is looked up in the menu that
 * the sheet supplies, and a missing one gives an alert in place of the form. Saving passes the old
 * record, the new fields and the add-on changes to the update call.
 */
import { showToast } from '@/actions/toast'
import { useServiceUpdate } from '@/hooks/data/services'
import type { Menu } from '@/services/menu/whole-menu'
import { MissingEntry } from '../../ui/states/missing-entry'
import { MenuSheet } from './menu-sheet'
import { ServiceForm } from './service-form'

export const ServiceDetailsScreen = ({ serviceId }: { serviceId: number }) => (
  <MenuSheet title="Edit Service">{menu => <EditService menu={menu} serviceId={serviceId} />}</MenuSheet>
)

function EditService({ menu, serviceId }: { menu: Menu; serviceId: number }) {
  const updateService = useServiceUpdate()
  const shown = findService(menu, serviceId)
  if (!shown) return <MissingEntry message="Unable to load service." />

  return (
    <ServiceForm
      title="Edit Service"
      menu={menu}
      service={shown.service}
      onSubmit={async (fields, addOnIds, _, addOnChanges) => {
        // The toast appears for 'saved' alone; the form gets the outcome in every case.
        const outcome = await updateService(shown.service, fields, addOnIds, addOnChanges)
        if (outcome === 'saved') showToast('Service updated successfully.')
        return outcome
      }}
    />
  )
}

/**
 * Finds nothing in a student's menu, whatever the id, so the screen then reports that the service
 * can't be loaded. A service without an entry in `addOnIds` gets an empty list.
 */
function findService({ isStudent, services, addOnIds }: Menu, serviceId: number) {
  const service = isStudent ? undefined : services.find(one => one.service_id === serviceId)
  return service && { service, addOnIds: addOnIds[serviceId] ?? [] }
}
