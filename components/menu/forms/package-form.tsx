/*
 * Holds the package form that adding and editing share; whether `shown` is given decides between
 * them. The draft keeps price and duration as typed text and turns them into numbers only on
 * saving. Chosen services are checked against the current menu on each render, and that checked
 * list is what the field shows and what is saved.
 */
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { PackageRecord } from '@/services/menu/menu'
import type { PackageFields } from '@/services/menu/packages'
import { choosableIds, type Menu } from '@/services/menu/whole-menu'
import { fromDollars, priceText, toDollars } from '@/utils/money'
import type { Outcome } from '@/utils/outcome'
import { type ListChanges, listChangesToSave } from '@/utils/selection'
import { readMinutes, readPrice } from '@/utils/typed-amounts'
import { FormSheet } from '../../ui/forms/form-sheet'
import { EntryFields } from '../fields/entry-fields'
import { ServicesField } from '../fields/services-field'

type Props = {
  title: string
  menu: Menu
  /** Left out for a new package. */
  shown?: PackageRecord
  /**
   * `serviceIds` is the whole new selection, while `serviceChanges` is how it differs from the one
   * before, so a caller can save either.
   */
  onSubmit(
    fields: PackageFields,
    serviceIds: number[],
    draftKey: string,
    serviceChanges: ListChanges<number>,
  ): Promise<Outcome>
}

/**
 * Starting values for a new package. The duration also stands in when she clears that field before
 * saving.
 */
const blank = {
  name: '',
  description: '',
  price: '',
  priceType: 'Fixed',
  duration: '60',
  durationType: 'Fixed',
  serviceIds: [] as number[],
}

/**
 * Turns a stored record into the draft's text fields. A missing description becomes an empty text,
 * and only ids that `choosableIds` returns for this menu are kept.
 */
const draftOf = (shown: PackageRecord, menu: Menu): typeof blank => ({
  name: shown.name,
  description: shown.description ?? '',
  price: priceText(fromDollars(shown.price)),
  priceType: shown.price_type,
  duration: String(shown.duration),
  durationType: shown.duration_type,
  serviceIds: choosableIds(menu, shown.services),
})

export function PackageForm({ title, menu, shown, onSubmit }: Props) {
  // Each package has its own form key, such as `package_12`, and new ones share `package_new`.
  // Only a new one needs `isSaved`, which looks for the draft key among the menu's packages to
  // tell that the draft has already been stored.
  const form = useForm(`package_${shown?.package_id ?? 'new'}`, shown ? draftOf(shown, menu) : blank, {
    isSaved: shown ? undefined : key => menu.packages.some(({ draft_key }) => draft_key === key),
  })
  const { values: draft, change } = form
  // Some may have been deleted since she chose them.
  const chosen = draft.serviceIds.filter(id => menu.services.some(({ service_id }) => service_id === id))

  // Checks name, services and price in that order and shows only the first problem. In those cases
  // it returns undefined and submits nothing.
  const save = () => {
    const price = readPrice(draft.price)
    if (!draft.name.trim()) showAlert('Error', 'Please enter a package name.')
    else if (!chosen.length)
      showAlert('Error', `Please select at least one service${shown ? '' : ' for the package'}.`)
    else if (price.problem) showAlert(price.problem.title, price.problem.message)
    else {
      // An empty duration is read as '60' for a new package but as '0' for an existing one. The
      // changes are worked out from the filtered list, so a service that has left the menu isn't
      // sent as chosen.
      return form.submit(draftKey =>
        onSubmit(
          {
            name: draft.name,
            description: draft.description,
            price: toDollars(price.value),
            price_type: draft.priceType,
            duration: readMinutes(draft.duration || (shown ? '0' : blank.duration)).value,
            duration_type: draft.durationType,
          },
          chosen,
          draftKey,
          listChangesToSave(form.before.serviceIds, chosen),
        ),
      )
    }
  }

  return (
    <FormSheet
      form={form}
      title={title}
      onSave={save}
      {...(shown && { saveLabel: 'Save', savingLabel: 'Saving…', restingOpacity: 0.4 })}
    >
      <EntryFields
        texts={draft}
        onChange={change}
        isNew={!shown}
        name={{ label: 'Package Name', placeholder: 'Enter package name' }}
      />
      <ServicesField
        label="Services"
        chosen={chosen}
        onChange={serviceIds => change({ serviceIds })}
        hint="Use the search screen to update your selections."
      />
    </FormSheet>
  )
}
