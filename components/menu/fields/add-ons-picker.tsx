/*
 * Lets her tick add-ons from the menu for the form that asked. Ticks change a copy of the choice,
 * and only Save hands the whole list of ids to choose, so leaving by Cancel changes nothing in the
 * form.
 */
import { useState } from 'react'
import { usePicker } from '@/hooks/use-choice'
import { cents, formatMoney } from '@/utils/money'
import { toggled } from '@/utils/selection'
import { MenuSheet } from '../forms/menu-sheet'
import { Picker } from './picker'

const title = 'Select Add-ons'

export function ServiceAddonsPickerScreen() {
  const { asked = [], choose } = usePicker('./service-addons-picker')
  // Takes asked on the first render only. A later change to it wouldn't reach the ticks.
  const [chosen, setChosen] = useState(asked)
  return (
    <MenuSheet title={title} isRead>
      {({ addOns }) => (
        <Picker
          title={title}
          searchPlaceholder="Search add-ons"
          options={addOns.map(({ id, name, price_cents, duration_minutes }) => ({
            id,
            name,
            details: `${duration_minutes ? `${duration_minutes} min` : 'N/A'} • ${formatMoney(cents(price_cents))}`,
          }))}
          isChosen={id => chosen.includes(id)}
          onPress={id => setChosen(toggled(chosen, id))}
          empty={{ title: 'No add-ons found', text: 'Create an add-on to attach it to services.' }}
          onSave={() => choose(chosen)}
        />
      )}
    </MenuSheet>
  )
}
