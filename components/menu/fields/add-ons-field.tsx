import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useChoice } from '@/hooks/use-choice'
import type { AddOnRecord } from '@/services/menu/menu'
import { toggled } from '@/utils/selection'
import { Chip } from '../../ui/buttons/chip'
import { Field } from '../../ui/fields/field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  addOns: AddOnRecord[]
  chosen: string[]
  onChange(addOnIds: string[]): void
  onCreate?(): void
}

const shownAtOnce = 5

/** Shows the chosen add-ons and the first few others. The picker lists all of them. */
export function AddOnsField({ addOns, chosen, onChange, onCreate }: Props) {
  const openPicker = useChoice('./service-addons-picker', chosen, onChange)
  if (!addOns.length && !onCreate) return null
  const shown = addOns.filter(
    ({ id, active }, place) => chosen.includes(id) || (active && place < shownAtOnce),
  )
  return (
    <Field
      label="Add-ons"
      corner={chosen.length ? <ThemedText type="small">{chosen.length} selected</ThemedText> : undefined}
    >
      {addOns.length === 0 && (
        <ThemedText type="small">No add-ons yet. Create one to attach to this service.</ThemedText>
      )}
      <View style={styles.chips}>
        {shown.map(({ id, name }) => {
          const isChosen = chosen.includes(id)
          return (
            <Chip
              key={id}
              role="checkbox"
              icon={isChosen ? 'check' : undefined}
              label={name}
              checked={isChosen}
              onPress={() => onChange(toggled(chosen, id))}
            />
          )
        })}
        {addOns.length > 0 && (
          <Chip
            icon="search"
            label={chosen.length ? 'Edit selection' : 'Search & add add-ons'}
            onPress={openPicker}
          />
        )}
        {onCreate && <Chip icon="plus" label="Create Add-on" onPress={onCreate} />}
      </View>
    </Field>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
