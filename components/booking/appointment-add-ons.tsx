/*
 * Draws a box for each chosen service that has add-ons on offer, with a row of minus and plus
 * buttons for each add-on. It keeps no state of its own: the quantities come in through `value`,
 * and a press sends a complete new set up through `onChange`. The number on screen changes only
 * once the owner hands that set back as `value`.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { BookedService } from '@/services/appointments/appointments'
import { cents, formatMoney } from '@/utils/money'
import { StepButton } from '../ui/buttons/step-button'
import { Field } from '../ui/fields/field'
import { ThemedText } from '../ui/text/themed-text'
import { type AddOnQuantities, type OfferedAddOn, type OfferedAddOns, withoutRepeats } from './choice'

type Props = {
  /** The chosen services. */
  services: BookedService[]
  /**
   * Looked up by service id. A service with no entry, or with an empty list, gets no box.
   */
  offered: OfferedAddOns
  /**
   * Quantities by service id, then by add-on id. A missing entry on either level counts as 0.
   */
  value: AddOnQuantities
  onChange(quantities: AddOnQuantities): void
}

/** Lets her choose add-ons for the chosen services. Draws nothing if those services have none. */
export function AppointmentAddOns({ services, offered, value, onChange }: Props) {
  // The quantities belong to a service id, so a service that was chosen twice must get one box:
  // two would share a React key and change the same numbers.
  const withAddOns = withoutRepeats(services).filter(({ service_id }) => offered[service_id]?.length)
  if (!withAddOns.length) return null

  const change = (serviceId: number, addOnId: string, quantity: number) => {
    const { [addOnId]: _, ...others } = value[serviceId] ?? {}
    // At 0 the add-on leaves the set instead of staying as a zero: with { a: 1, b: 2 }, one press
    // on minus for a gives { b: 2 }. Copies are made on both levels, so `value` itself stays as it
    // was.
    const ofService = quantity > 0 ? { ...value[serviceId], [addOnId]: quantity } : others
    onChange({ ...value, [serviceId]: ofService })
  }
  return (
    <Field label="Add-ons">
      {withAddOns.map(({ service_id, name }) => (
        <View key={service_id} style={styles.service}>
          <ThemedText type="label" weight="600">
            {name}
          </ThemedText>
          {offered[service_id]?.map(addOn => (
            <AddOn
              key={addOn.id}
              addOn={addOn}
              quantity={value[service_id]?.[addOn.id] ?? 0}
              onChange={quantity => change(service_id, addOn.id, quantity)}
            />
          ))}
        </View>
      ))}
    </Field>
  )
}

type AddOnProps = { addOn: OfferedAddOn; quantity: number; onChange(quantity: number): void }

/**
 * The resting buttons are what keeps the quantity in range, as `change` sets no upper limit. With
 * a `max_quantity` of 3, plus rests at 3; with none, or with 0, it rests at 99.
 */
const AddOn = ({ addOn, quantity, onChange }: AddOnProps) => (
  <View style={styles.addOn}>
    <View style={styles.words}>
      <ThemedText type="body">{addOn.name}</ThemedText>
      <ThemedText type="small">
        {formatMoney(cents(addOn.price_cents))} • {addOn.duration_minutes} min
      </ThemedText>
    </View>
    <StepButton
      icon="minus"
      label={`Less ${addOn.name}`}
      disabled={quantity === 0}
      onPress={() => onChange(quantity - 1)}
    />
    <ThemedText aria-label={`${quantity} ${addOn.name}`} type="defaultSemiBold" style={styles.quantity}>
      {quantity}
    </ThemedText>
    <StepButton
      icon="plus"
      label={`More ${addOn.name}`}
      disabled={quantity >= (addOn.max_quantity || 99)}
      onPress={() => onChange(quantity + 1)}
    />
  </View>
)

const styles = StyleSheet.create({
  service: {
    gap: spacing.xs,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  addOn: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  words: { flex: 1 },
  quantity: { minWidth: 24, textAlign: 'center' },
})
