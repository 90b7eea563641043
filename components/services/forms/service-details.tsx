/*
 * Edits one service of the menu: the frame supplies the menu, the service is looked up in it by
 * id, and the form's fields and add-ons are sent as an update.
 */
import { useState } from 'react'
import { showToast } from '@/hooks/toast'
import { useServiceUpdate } from '@/hooks/use-service-editor'
import type { Menu } from '@/services/whole-menu'
import { MenuSheet } from './menu-sheet'
import { MissingEntry } from './missing-entry'
import { ServiceForm } from './service-form'

export const ServiceDetailsScreen = ({ serviceId }: { serviceId: number }) => (
  <MenuSheet title="Edit Service">{menu => <EditService menu={menu} serviceId={serviceId} />}</MenuSheet>
)

function EditService({ menu, serviceId }: { menu: Menu; serviceId: number }) {
  const updateService = useServiceUpdate()
  // Looked up once, when the component mounts. A menu that is read again later doesn't swap the
  // service under a form she is filling in. A student gets undefined, and so the message below.
  const [service] = useState(
    menu.isStudent ? undefined : menu.services.find(one => one.service_id === serviceId),
  )
  if (!service) return <MissingEntry message="Unable to load service." />

  return (
    <ServiceForm
      title="Edit Service"
      menu={menu}
      service={service}
      onSubmit={async (fields, addOnIds) => {
        const outcome = await updateService(serviceId, fields, addOnIds)
        if (outcome === 'saved') showToast('Service updated successfully.')
        return outcome
      }}
    />
  )
}
