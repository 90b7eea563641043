/*
 * Shows the add-ons of one service as a list to tick, inside a modal. Ticks change a draft held by
 * `useForm`, and saving sends the full selection together with the changes since the modal's
 * starting point. It can also leave for the form that creates an add-on.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useAddOnAssignment } from '@/hooks/data/services'
import { useForm } from '@/hooks/use-form'
import type { Menu } from '@/services/menu/whole-menu'
import { cents, formatMoney } from '@/utils/money'
import { listChangesToSave, toggled } from '@/utils/selection'
import { Button } from '../../ui/buttons/button'
import { TickRow } from '../../ui/fields/tick-row'
import { CustomModal } from '../../ui/layers/custom-modal'
import { EmptyState } from '../../ui/states/empty-state'
import { openAddOnForm } from '../menu-forms'

type Props = { menu: Menu; serviceId: number; onClose(): void }

/** Lets her choose the add-ons of a service without opening its form. */
export function AssignAddOns({ menu, serviceId, onClose }: Props) {
  const assign = useAddOnAssignment()
  // The service id in the name keeps the drafts of different services apart. A service without an
  // entry in `addOnIds` starts with nothing chosen.
  const { values, before, isSaving, change, submit, cancel } = useForm(
    `addOns_of_${serviceId}`,
    { chosen: menu.addOnIds[serviceId] ?? [] },
    { close: onClose },
  )
  // Some may have been deleted since she chose them.
  const chosen = values.chosen.filter(id => menu.addOns.some(addOn => addOn.id === id))

  // Only the rows are limited to active add-ons. An inactive one that was already chosen has no
  // row but stays in `chosen`, so it is kept on save. Filtering `chosen` by `active` as well would
  // silently unassign it.
  const offered = menu.addOns.filter(({ active }) => active)
  return (
    <CustomModal
      visible
      title="Assign Add-ons"
      height="60%"
      loading={isSaving}
      onClose={onClose}
      onCancel={cancel}
      onSave={() => submit(() => assign(serviceId, chosen, listChangesToSave(before.chosen, chosen)))}
    >
      <View style={styles.body}>
        {offered.length === 0 && (
          <EmptyState icon="plus-circle" title="No active add-ons. Create one first." />
        )}
        {offered.map(({ id, name, description, price_cents, duration_minutes }) => (
          <TickRow
            key={id}
            name={name}
            description={description}
            details={`+${formatMoney(cents(price_cents))} · +${duration_minutes}m`}
            checked={chosen.includes(id)}
            onPress={() => change({ chosen: toggled(chosen, id) })}
          />
        ))}
        <Button
          label="Create New Add-on"
          kind="secondary"
          icon="plus"
          onPress={() => {
            // Closes the modal before it asks for the form, so that the form isn't opened while
            // the modal is still meant to be visible.
            onClose()
            openAddOnForm()
          }}
        />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({ body: { gap: spacing.s, padding: spacing.l } })
