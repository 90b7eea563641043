/*
 * Holds the service form that adding and editing share; whether `service` is given decides between
 * them. The draft keeps price and duration as text, and saving reads them against the least
 * amounts below. The section and add-ons are checked against the current menu on each render, so
 * the fields and the save use the same filtered values.
 */
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { ServiceFields, ServiceRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import { cents, fromDollars, priceText, toDollars } from '@/utils/money'
import type { Outcome } from '@/utils/outcome'
import { type ListChanges, listChangesToSave } from '@/utils/selection'
import { readMinutes, readPrice } from '@/utils/typed-amounts'
import { FormSheet } from '../../ui/forms/form-sheet'
import { AddOnsField } from '../fields/add-ons-field'
import { EntryFields } from '../fields/entry-fields'
import { MenuSectionSelector } from '../fields/section-selector'

type Props = {
  title: string
  menu: Menu
  /** Left out for a new service. */
  service?: ServiceRecord
  onSubmit(
    fields: ServiceFields,
    addOnIds: string[],
    draftKey: string,
    addOnChanges: ListChanges<string>,
  ): Promise<Outcome>
  /**
   * Passed on to the add-ons field; the edit screen leaves it out.
   */
  onCreateAddOn?(): void
}

/**
 * Both the lowest price that saving accepts and the price that a new service starts with, so an
 * untouched new form passes the price check.
 */
const leastCents = cents(100)
const leastMinutes = 5

export function ServiceForm({ title, menu, service, onSubmit, onCreateAddOn }: Props) {
  // The key keeps drafts apart: `service_7` for an existing service, `service_new` for a new one.
  // `isSaved` is given only for a new one and looks for its draft key among the menu's services.
  const form = useForm(
    `service_${service?.service_id ?? 'new'}`,
    {
      name: service?.name ?? '',
      menuId: service?.menu_id ?? null,
      description: service?.description ?? '',
      price: priceText(service ? fromDollars(service.price) : leastCents),
      priceType: service?.price_type ?? 'Fixed',
      duration: String(service?.duration ?? 60),
      durationType: service?.duration_type ?? 'Fixed',
      addOnIds: (service && menu.addOnIds[service.service_id]) ?? [],
    },
    { isSaved: service ? undefined : key => menu.services.some(({ draft_key }) => draft_key === key) },
  )
  const { values: draft, change } = form
  // The chosen section may have been deleted since.
  const menuId = menu.sections.some(({ menu_id }) => menu_id === draft.menuId) ? draft.menuId : null
  // Add-ons that are no longer in the menu drop out here, while the draft itself still lists them.
  const addOnIds = draft.addOnIds.filter(chosen => menu.addOns.some(addOn => addOn.id === chosen))

  // An empty name stops everything before the amounts are read. Price and duration are then
  // checked together, so that she hears about both at once.
  const save = () => {
    if (!draft.name.trim()) {
      showAlert('Error', 'Please enter a service name')
      return
    }
    const price = readPrice(draft.price, leastCents)
    const length = readMinutes(draft.duration, leastMinutes)
    if (price.problem || length.problem) {
      // The amounts that were read go back into the fields, and she has to save again. A price
      // without a readable value stays as she typed it, but the duration is always rewritten.
      change({
        ...(price.value !== undefined && { price: priceText(price.value) }),
        duration: String(length.value),
      })
      // Up to two alerts, the price first.
      for (const { problem } of [price, length]) if (problem) showAlert(problem.title, problem.message)
      return
    }
    // Sends the checked `menuId` and `addOnIds`, not the draft's own. A deleted section is
    // therefore saved as null, and the add-on changes compare the earlier list with what is really
    // sent.
    return form.submit(draftKey =>
      onSubmit(
        {
          name: draft.name,
          menu_id: menuId,
          description: draft.description,
          price: toDollars(price.value),
          price_type: draft.priceType,
          duration: length.value,
          duration_type: draft.durationType,
        },
        addOnIds,
        draftKey,
        listChangesToSave(form.before.addOnIds, addOnIds),
      ),
    )
  }

  return (
    <FormSheet form={form} title={title} onSave={save}>
      <MenuSectionSelector
        menu={menu}
        selectedMenuId={menuId}
        onSelectMenuId={menuId => change({ menuId })}
      />
      <EntryFields
        texts={draft}
        onChange={change}
        isNew={!service}
        name={{ label: 'Service Name', placeholder: 'Enter a service' }}
        leastCents={leastCents}
        leastMinutes={leastMinutes}
      />
      <AddOnsField
        addOns={menu.addOns}
        chosen={addOnIds}
        onChange={addOnIds => change({ addOnIds })}
        onCreate={onCreateAddOn}
      />
    </FormSheet>
  )
}
