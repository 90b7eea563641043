/*
 * Sums up which add-ons a form has chosen and opens the screen for changing them. The field keeps
 * no choice of its own: chosen comes from the form, and useChoice gets it together with onChange.
 */
import { useChoice } from '@/hooks/use-choice'
import type { AddOnRecord } from '@/services/menu/menu'
import { Button } from '../../ui/buttons/button'
import { Field } from '../../ui/fields/field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  addOns: AddOnRecord[]
  chosen: string[]
  onChange(addOnIds: string[]): void
  onCreate?(): void
}

/** Says how many add-ons are chosen. The picker shows which. */
export function AddOnsField({ addOns, chosen, onChange, onCreate }: Props) {
  // The picker screen passes the same path to usePicker, so the two have to change together.
  const openPicker = useChoice('./service-addons-picker', chosen, onChange)
  // With nothing to pick and no way to create one, the field would be of no use. With onCreate it
  // stays and says that there are none yet.
  if (!addOns.length && !onCreate) return null
  return (
    <Field
      label="Add-ons"
      corner={chosen.length ? <ThemedText type="small">{chosen.length} selected</ThemedText> : undefined}
    >
      {addOns.length > 0 ? (
        <Button
          kind="secondary"
          icon="search"
          label={chosen.length ? 'Edit selection' : 'Search & add add-ons'}
          onPress={openPicker}
        />
      ) : (
        <ThemedText type="small">No add-ons yet. Create one to attach to this service.</ThemedText>
      )}
      {chosen.length > 0 && (
        <ThemedText type="small">Use the search screen to update your selections.</ThemedText>
      )}
      {onCreate && <Button kind="plain" icon="plus" label="Create Add-on" onPress={onCreate} />}
    </Field>
  )
}
