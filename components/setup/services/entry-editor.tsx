import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { usePackageUpdate } from '@/hooks/data/packages'
import { useServiceUpdate } from '@/hooks/data/services'
import { markTaskAsComplete } from '@/hooks/data/setup'
import { useForm } from '@/hooks/use-form'
import type { PackageRecord, ServiceRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import { fromDollars, priceText, toDollars } from '@/utils/money'
import { readMinutes, readPrice } from '@/utils/typed-amounts'
import { EntryFields } from '../../menu/fields/entry-fields'
import { Button } from '../../ui/buttons/button'
import { MenuSectionInlineSelector } from './section-inline-selector'

export type Entry = ServiceRecord | PackageRecord

const unchanged = { added: [], removed: [] }

type Props = { menu: Menu; entry: Entry; onClose(): void }

/** Edits an entry right in the list. Fields left empty or without a valid amount keep their old value. */
export function EntryEditor({ menu, entry, onClose }: Props) {
  const updateService = useServiceUpdate()
  const updatePackage = usePackageUpdate()
  const isService = 'service_id' in entry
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
      onSaved() {
        void markTaskAsComplete('services')
        onClose()
      },
    },
  )
  const { values: draft, change, isSaving } = form

  const save = () =>
    form.submit(() => {
      const price = readPrice(draft.price).value
      const fields = {
        name: draft.name.trim() || entry.name,
        description: draft.description.trim() || (entry.description ?? ''),
        price: price ? toDollars(price) : entry.price,
        price_type: draft.priceType,
        duration: readMinutes(draft.duration).value || entry.duration,
        duration_type: draft.durationType,
      }
      if (!isService) {
        const serviceIds = entry.services.map(({ service_id }) => service_id)
        return updatePackage(entry, fields, serviceIds, unchanged)
      }
      const addOnIds = menu.addOnIds[entry.service_id] ?? []
      return updateService(entry, { ...fields, menu_id: draft.menuId }, addOnIds, unchanged)
    })

  return (
    <View style={styles.form}>
      {isService && (
        <MenuSectionInlineSelector
          menu={menu}
          selectedMenuId={draft.menuId}
          onSelectMenuId={menuId => change({ menuId })}
        />
      )}
      <EntryFields
        texts={draft}
        onChange={change}
        isNew={false}
        name={{ label: 'Name', placeholder: 'Enter name' }}
      />
      <View style={styles.buttons}>
        <Button label="Cancel" kind="secondary" icon="x" onPress={form.cancel} style={styles.button} />
        <Button
          label="Save"
          icon="check"
          busy={isSaving}
          busyText="Saving..."
          onPress={save}
          style={styles.button}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  form: { gap: spacing.l, paddingTop: spacing.s, paddingBottom: spacing.m, paddingRight: spacing.m },
  buttons: { flexDirection: 'row', gap: spacing.m },
  button: { flexGrow: 1, flexBasis: 0 },
})
