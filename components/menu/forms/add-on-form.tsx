/*
 * Edits the draft of an add-on, whether new or existing, and hands the checked fields to
 * `onSubmit`. The fields, the quantity stepper and the service picker all write to one draft held
 * by `useForm`. Saving trims and converts that draft, then sends the services both as a full list
 * and as the changes since the form's starting point.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { AddOnFields } from '@/services/menu/add-ons'
import type { AddOnRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import { cents, priceText } from '@/utils/money'
import type { Outcome } from '@/utils/outcome'
import { type ListChanges, listChangesToSave } from '@/utils/selection'
import { readMinutes, readPrice } from '@/utils/typed-amounts'
import { StepButton } from '../../ui/buttons/step-button'
import { InfoTooltip } from '../../ui/fields/info-tooltip'
import { FormSheet } from '../../ui/forms/form-sheet'
import { ThemedText } from '../../ui/text/themed-text'
import { nameServices } from '../fields/chosen-services'
import { EntryFields } from '../fields/entry-fields'
import { ServicesField } from '../fields/services-field'

/** An add-on and the services with which it is offered. */
export type AddOnWithServices = { addOn: AddOnRecord; serviceIds: number[] }

type Props = {
  title: string
  menu: Menu
  /** Left out for a new add-on. */
  shown?: AddOnWithServices
  /**
   * `serviceIds` is the full selection and `serviceChanges` the difference from where the form
   * began. The edit screen ignores `draftKey`, because it already has a record to update.
   */
  onSubmit(
    fields: AddOnFields,
    serviceIds: number[],
    draftKey: string,
    serviceChanges: ListChanges<number>,
  ): Promise<Outcome>
}

/**
 * Amounts are kept as text while she types and are converted on save. `draftOf` must return this
 * same shape.
 */
const blank = {
  name: '',
  description: '',
  price: '',
  duration: '',
  maxQuantity: 1,
  serviceIds: [] as number[],
}

/**
 * Turns a record into the text that the fields expect, so a missing description becomes an empty
 * string. A quantity of zero or null becomes 1, the lowest value that the stepper can reach.
 */
const draftOf = ({ addOn, serviceIds }: AddOnWithServices): typeof blank => ({
  name: addOn.name,
  description: addOn.description ?? '',
  price: priceText(cents(addOn.price_cents)),
  duration: String(addOn.duration_minutes),
  maxQuantity: addOn.max_quantity || 1,
  serviceIds,
})

export function AddOnForm({ title, menu, shown, onSubmit }: Props) {
  // The name separates drafts, so each existing add-on has its own and new ones share `addOn_new`.
  // Only a new add-on gets an `isSaved` check, which looks for the draft's key among the ids in
  // the menu. A creation therefore has to store the add-on under that key for the check to find
  // it.
  const form = useForm(`addOn_${shown?.addOn.id ?? 'new'}`, shown ? draftOf(shown) : blank, {
    isSaved: shown ? undefined : key => menu.addOns.some(addOn => addOn.id === key),
  })
  const { values: draft, change } = form

  // Shows one problem at a time, the name before the price, and returns undefined without
  // submitting. Otherwise it returns what `form.submit` gives.
  const save = () => {
    // A name of nothing but spaces becomes empty here and is refused below.
    const name = draft.name.trim()
    const price = readPrice(draft.price)
    if (!name) showAlert('Validation', 'Name is required')
    else if (price.problem) showAlert(price.problem.title, price.problem.message)
    else {
      // The change list compares with `form.before`, not with `shown`, so it covers what was
      // altered since the draft's own starting point. An emptied description is sent as null.
      return form.submit(draftKey =>
        onSubmit(
          {
            name,
            description: draft.description.trim() || null,
            price_cents: price.value,
            duration_minutes: readMinutes(draft.duration).value,
            max_quantity: draft.maxQuantity,
          },
          draft.serviceIds,
          draftKey,
          listChangesToSave(form.before.serviceIds, draft.serviceIds),
        ),
      )
    }
  }

  return (
    <FormSheet form={form} title={title} saveLabel="Save" onSave={save}>
      <EntryFields
        texts={draft}
        onChange={change}
        isNew={!shown}
        name={{ label: 'Name', placeholder: 'Add-on name' }}
        descriptionPlaceholder="Description"
        duration={{ label: 'Extra Duration', placeholder: '0' }}
      />
      <MaxQuantity value={draft.maxQuantity} onChange={maxQuantity => change({ maxQuantity })} />
      <ServicesField
        label="Assign to Services (Optional)"
        chosen={draft.serviceIds}
        onChange={serviceIds => change({ serviceIds })}
        hint="Selections are managed on the search screen."
      >
        <ThemedText numberOfLines={2} type="label" style={styles.summary}>
          {nameServices(menu.services, draft.serviceIds)}
        </ThemedText>
      </ServicesField>
    </FormSheet>
  )
}

/**
 * Keeps no state of its own. Each press asks the parent for one step up or down, and the disabled
 * buttons hold the value between 1 and 100: at 1 only "More" works, at 100 only "Fewer".
 */
const MaxQuantity = ({ value, onChange }: { value: number; onChange(value: number): void }) => (
  <View style={styles.quantity}>
    <ThemedText type="label" color="textLabel" weight="500">
      Maximum Quantity
    </ThemedText>
    <InfoTooltip iconSize={16} text={`Customers can add up to ${value} of this add-on per appointment`} />
    <View style={styles.steps}>
      <StepButton icon="minus" label="Fewer" disabled={value <= 1} onPress={() => onChange(value - 1)} />
      <ThemedText aria-label={`Maximum quantity ${value}`} type="subtitle" weight="600" style={styles.value}>
        {value}
      </ThemedText>
      <StepButton icon="plus" label="More" disabled={value >= 100} onPress={() => onChange(value + 1)} />
    </View>
  </View>
)

const styles = StyleSheet.create({
  quantity: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  steps: {
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: 'auto',
    padding: 2,
    borderRadius: touchSize / 2 + 2,
    backgroundColor: Colors.backgroundTertiary,
  },
  value: { minWidth: 40, textAlign: 'center' },
  summary: { padding: spacing.m, borderRadius: radius.m, backgroundColor: Colors.highlight },
})
