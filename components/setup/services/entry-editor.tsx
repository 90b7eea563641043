/*
 * Edits one service or package inside its card and saves it through the matching update. The form
 * holds the draft as text, and update turns it into fields, falling back to the entry's old
 * values. A save can come from the button or from the screen through the handle; both go through
 * one shared promise, so the same draft isn't sent twice at once. The result tells the screen
 * whether it may go on, and after an unclear answer the handle saves again even if nothing looks
 * changed.
 */
import { type Ref, useImperativeHandle, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { usePackageUpdate } from '@/hooks/data/packages'
import { useServiceUpdate } from '@/hooks/data/services'
import { markTaskAsComplete } from '@/hooks/data/setup'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import { fromDollars, priceText, toDollars } from '@/utils/money'
import type { Outcome } from '@/utils/outcome'
import { readMinutes, readPrice } from '@/utils/typed-amounts'
import { DurationField } from '../../menu/fields/duration-field'
import { PriceField } from '../../menu/fields/price-field'
import { TypeButtons } from '../../menu/fields/type-selector'
import { Field } from '../../ui/fields/field'
import { TextField } from '../../ui/fields/text-field'
import { type Entry, EntryHead, HeadButton } from './entry-head'
import { MenuSectionInlineSelector } from './section-inline-selector'

/**
 * The last argument of both updates; this editor has nothing to add or remove there.
 */
const unchanged = { added: [], removed: [] }

/** Lets the screen save what she typed when she goes on without the button for it. */
export type EditorHandle = { save(): Promise<Outcome> }

type Props = { menu: Menu; entry: Entry; onClose(): void; ref: Ref<EditorHandle> }

/** Edits an entry right in the list. Whatever she empties keeps its old value, except the description. */
export function EntryEditor({ menu, entry, onClose, ref }: Props) {
  const updateService = useServiceUpdate()
  const updatePackage = usePackageUpdate()
  const isService = 'service_id' in entry
  // The key contains the kind and the id, so each entry has a form of its own and a service can't
  // share one with a package.
  const form = useForm(
    isService ? `setup_service_${entry.service_id}` : `setup_package_${entry.package_id}`,
    {
      name: entry.name,
      description: entry.description ?? '',
      price: priceText(fromDollars(entry.price)),
      priceType: entry.price_type,
      duration: String(entry.duration),
      durationType: entry.duration_type,
      menuId: isService ? entry.menu_id : null,
    },
    {
      close: onClose,
      // The setup task is marked without waiting for it, so the editor closes right away.
      onSaved() {
        void markTaskAsComplete('services')
        onClose()
      },
    },
  )
  const { values: draft, change, isSaving } = form

  // Read again on each render, so both the check in submit and the update work with the current
  // text.
  const price = readPrice(draft.price)
  // Builds the fields from the draft. A name of mere spaces, an empty price and a duration that is
  // unreadable or 0 give way to the old values: with a stored duration of 60, an emptied field
  // sends 60. An emptied description is sent empty, which is how she removes it.
  const update = () => {
    const fields = {
      name: draft.name.trim() || entry.name,
      description: draft.description.trim(),
      price: draft.price.trim() && price.value !== undefined ? toDollars(price.value) : entry.price,
      price_type: draft.priceType,
      duration: readMinutes(draft.duration).value || entry.duration,
      duration_type: draft.durationType,
    }
    if (!isService) {
      // The package's services can't be edited here, so the current ones go along as they are.
      const serviceIds = entry.services.map(({ service_id }) => service_id)
      return updatePackage(entry, fields, serviceIds, unchanged)
    }
    // Add-ons aren't edited here either. A service without an entry in the menu's table has none,
    // hence the empty list.
    const addOnIds = menu.addOnIds[entry.service_id] ?? []
    return updateService(entry, { ...fields, menu_id: draft.menuId }, addOnIds, unchanged)
  }
  /** True after a lost answer: then even her old values have to be saved again. */
  const isUnclear = useRef(false)
  const submit = async () => {
    // Stays "failed" if the form never gets to run the callback, so the screen isn't told of a
    // save that didn't happen.
    let outcome: Outcome = 'failed'
    // The field has only told her if the cursor has left it, and a press on a button doesn't take it away on a phone.
    if (price.problem) {
      showAlert(price.problem.title, price.problem.message)
      return outcome
    }
    // The callback's result goes to the form, which needs it itself; the variable carries it out
    // to the caller as well.
    await form.submit(async () => {
      outcome = await update()
      // Any later clear answer resets this, a failure included.
      isUnclear.current = outcome === 'unclear'
      return outcome
    })
    return outcome
  }
  const saving = useRef<Promise<Outcome>>(null)
  const save = () => {
    // A second call during a save gets the promise of the first. It is cleared when that ends,
    // even with an error, so she can try again.
    saving.current ??= submit().finally(() => {
      saving.current = null
    })
    return saving.current
  }
  // Without a dependency list the handle is renewed on each render, so the screen saves the latest
  // draft and not the one from the mount.
  useImperativeHandle(ref, () => ({
    // With nothing changed it reports "saved" without a request. A save under way counts as work
    // to do, and calling save then just joins it.
    save: async () =>
      isSaving || isUnclear.current || Object.keys(form.changes).length > 0 ? save() : 'saved',
  }))

  return (
    <>
      <EntryHead entry={entry} isEdited>
        <HeadButton label="Save" icon="check" color={Colors.primary} busy={isSaving} onPress={save} />
        <HeadButton label="Cancel" icon="x" color={Colors.icon} onPress={form.cancel} />
      </EntryHead>
      <View style={styles.form}>
        {isService && (
          <MenuSectionInlineSelector
            menu={menu}
            selectedMenuId={draft.menuId}
            onSelectMenuId={menuId => change({ menuId })}
          />
        )}
        <TextField
          label="Name"
          placeholder="Enter name"
          autoCapitalize="words"
          value={draft.name}
          onChangeText={name => change({ name })}
        />
        <PriceField label="Price ($)" value={draft.price} onChangeText={price => change({ price })} />
        <Field label="Price Type">
          <TypeButtons
            label="Price Type"
            selectedType={draft.priceType}
            onSelect={priceType => change({ priceType })}
          />
        </Field>
        <DurationField
          label="Duration (min)"
          value={draft.duration}
          onChangeText={duration => change({ duration })}
        />
        <Field label="Duration Type">
          <TypeButtons
            label="Duration Type"
            selectedType={draft.durationType}
            onSelect={durationType => change({ durationType })}
          />
        </Field>
        <TextField
          label="Description"
          multiline
          numberOfLines={4}
          value={draft.description}
          onChangeText={description => change({ description })}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  form: { gap: spacing.l, paddingTop: spacing.s, paddingBottom: spacing.m, paddingRight: spacing.m },
})
