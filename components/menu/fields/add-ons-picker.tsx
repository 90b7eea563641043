import { textIds, usePickedChoice } from '@/hooks/use-hand-off'
import { cents, formatMoney } from '@/utils/money'
import { toggled } from '@/utils/selection'
import { MenuSheet } from '../forms/menu-sheet'
import { Picker } from './picker'

const title = 'Select Add-ons'

export function ServiceAddonsPickerScreen() {
  const { choice, setChoice, save } = usePickedChoice('service_addons_new', textIds, [])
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
          isChosen={id => choice.includes(id)}
          onPress={id => setChoice(toggled(choice, id))}
          empty={{ title: 'No add-ons found', text: 'Create an add-on to attach it to services.' }}
          onSave={save}
        />
      )}
    </MenuSheet>
  )
}
