/*
 * Lets her tick any number of services for the form that opened it. The ids it was asked with seed
 * local state, each press toggles one id there, and saving hands the whole list back through
 * `choose`.
 */
import { useState } from 'react'
import { usePicker } from '@/hooks/use-choice'
import { formatMoney, fromDollars } from '@/utils/money'
import { toggled } from '@/utils/selection'
import { MenuSheet } from '../forms/menu-sheet'
import { Picker } from './picker'

const title = 'Select Services'

export function PackageServicePickerScreen() {
  const { asked = [], choose } = usePicker('./package-service-picker')
  // Read on the first render only. Later presses replace the array, so the form's own list isn't
  // changed before she saves.
  const [chosen, setChosen] = useState(asked)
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
          isChosen={id => chosen.includes(id)}
          onPress={id => setChosen(toggled(chosen, id))}
          empty={{ title: 'No services found', text: 'Services you add to your menu appear here.' }}
          onSave={() => choose(chosen)}
        />
      )}
    </MenuSheet>
  )
}
