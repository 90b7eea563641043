import { numberIds, usePickedChoice } from '@/hooks/use-hand-off'
import { formatMoney, fromDollars } from '@/utils/money'
import { toggled } from '@/utils/selection'
import { MenuSheet } from '../forms/menu-sheet'
import { Picker } from './picker'

const title = 'Select Services'

export function PackageServicePickerScreen() {
  const { choice, setChoice, save } = usePickedChoice('package_selected_services', numberIds, [])
  return (
    <MenuSheet title={title} isRead>
      {({ services }) => (
        <Picker
          title={title}
          searchPlaceholder="Search services"
          options={services.map(({ service_id, name, duration, price }) => ({
            id: service_id,
            name,
            details: `${duration} min • ${formatMoney(fromDollars(price))}`,
          }))}
          isChosen={id => choice.includes(id)}
          onPress={id => setChoice(toggled(choice, id))}
          empty={{ title: 'No services found', text: 'Services you add to your menu appear here.' }}
          onSave={save}
        />
      )}
    </MenuSheet>
  )
}
