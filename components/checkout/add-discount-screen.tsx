/*
 * Lets her enter a discount as a percentage or a fixed amount, and hands it to the `choose`
 * function of `usePicker`. The typed text and the chosen type are the only state; the value and
 * the preview are worked out from them on each render. The subtotal and the limits come in with
 * the request, as `reckon` calculates them. The chips follow the percentage limit as they are
 * drawn, while typed input is held against the limits only when she applies it.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { usePicker } from '@/hooks/use-choice'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import {
  type Cents,
  calculateDiscountAmount,
  formatMoney,
  type PaymentDiscount,
  toDollars,
} from '@/utils/money'
import type { FeatherName } from '../ui/buttons/button'
import { Chip } from '../ui/buttons/chip'
import { Pressable } from '../ui/buttons/pressable'
import { Field } from '../ui/fields/field'
import { FormScreen } from '../ui/forms/form-screen'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { type Amounts, percentText, readAmount, refuseDiscount } from './amounts'
import { DecimalField } from './decimal-field'

/**
 * In percent. A chip is checked when the typed text is exactly its number, so "10" marks the first
 * one but "10.0" marks none.
 */
const presets = [10, 15, 25, 50, 75, 100]

/**
 * `readAmount` counts in hundredths for both types, so "12.5" arrives as 1250. A fixed discount
 * keeps that as cents, and a percentage is turned back into 12.5.
 */
function toDiscount(type: PaymentDiscount['type'], value: Cents): PaymentDiscount {
  return type === 'fixed' ? { type, value } : { type, value: toDollars(value) }
}

/** A discount on the bill, as a percentage or an amount. */
export function AddDiscountScreen() {
  // Without a request there is no subtotal or limit to work with, so nothing is drawn. The state
  // in `Discount` therefore starts only once the figures are there.
  const { asked, choose } = usePicker('/main/payment/add-discount')
  return asked ? <Discount {...asked} onApply={choose} /> : null
}

type Props = Pick<Amounts, 'subtotal' | 'limits'> & { onApply(discount: PaymentDiscount): void }

function Discount({ subtotal, limits, onApply }: Props) {
  const leave = useLeave()
  // A change of type keeps the typed text, so "20" turns from 20% into $20.
  const [type, setType] = useState<PaymentDiscount['type']>('percentage')
  const [typed, setTyped] = useState('')
  // Undefined for empty, malformed or zero input, which hides the preview and makes `apply` show
  // an alert.
  const value = readAmount(typed)
  const isPercentage = type === 'percentage'

  // The value must be checked first, since `toDiscount` needs a number. `refuseDiscount` then
  // returns either the text to show or undefined, and only undefined lets the discount through.
  const apply = () => {
    if (!value) return showAlert('Error', 'Please enter a valid discount value')
    const discount = toDiscount(type, value)
    const refusal = refuseDiscount(discount, limits)
    if (refusal) return showAlert('Invalid Discount', refusal)
    onApply(discount)
  }
  // The chips allow the same 0.001 of tolerance as `refuseDiscount`, so rounding can't disable a
  // preset that would be accepted. With a limit of 22.9, the chips for 10 and 15 can be pressed
  // and those from 25 up can't.
  return (
    <SheetScreen
      leave={{ label: 'Cancel', onPress: leave }}
      action={{ label: 'Apply Discount', onPress: apply }}
    >
      <FormScreen isLow>
        <Field label="Discount Type">
          <View role="radiogroup" aria-label="Discount Type" style={styles.types}>
            <TypeButton
              icon="percent"
              label="Percentage"
              note={limits.percent > 0 ? `Up to ${percentText(limits.percent)}` : undefined}
              checked={isPercentage}
              onPress={() => setType('percentage')}
            />
            <TypeButton
              icon="dollar-sign"
              label="Fixed Amount"
              checked={!isPercentage}
              onPress={() => setType('fixed')}
            />
          </View>
        </Field>
        <DecimalField
          label={isPercentage ? 'Percentage (%)' : 'Amount ($)'}
          placeholder={isPercentage ? 'Enter percentage' : '$0.00'}
          autoFocus
          value={typed}
          onChangeText={setTyped}
          hint={
            isPercentage
              ? undefined
              : `Max discount: ${formatMoney(limits.fixed)}. At least $0.50 of the price must be left.`
          }
        />
        {isPercentage && (
          <Field label="Quick Select">
            <View style={styles.choices}>
              {presets.map(preset => (
                <Chip
                  key={preset}
                  role="radio"
                  label={`${preset}%`}
                  checked={typed === String(preset)}
                  disabled={preset - limits.percent > 0.001}
                  onPress={() => setTyped(String(preset))}
                />
              ))}
            </View>
          </Field>
        )}
        {value && (
          <ThemedText type="paragraph" style={styles.preview}>
            {formatMoney(calculateDiscountAmount(subtotal, toDiscount(type, value)))} off
          </ThemedText>
        )}
      </FormScreen>
    </SheetScreen>
  )
}

type TypeButtonProps = { icon: FeatherName; label: string; note?: string; checked: boolean; onPress(): void }

function TypeButton({ icon, label, note, checked, onPress }: TypeButtonProps) {
  // The chosen button is filled with the normal text color, so its icon and texts must switch to
  // the inverse one to stay readable.
  const color = checked ? Colors.textInverse : Colors.textPrimary
  // The spoken label joins both texts, as in "Percentage, Up to 18%". Filtering drops a missing
  // note, so no stray comma is left.
  return (
    <Pressable
      role="radio"
      label={[label, note].filter(Boolean).join(', ')}
      checked={checked}
      haptic
      onPress={onPress}
      style={[styles.type, checked && styles.chosen]}
    >
      <View style={styles.typeLine}>
        <Feather name={icon} size={16} color={color} />
        <ThemedText type="label" weight="600" style={[styles.typeText, { color }]}>
          {label}
        </ThemedText>
      </View>
      {note && (
        <ThemedText type="caption" weight="500" style={[styles.note, { color }]}>
          {note}
        </ThemedText>
      )}
    </Pressable>
  )
}

/**
 * `overflow: 'hidden'` clips the note's background to its rounded corners.
 */
const styles = StyleSheet.create({
  types: { flexDirection: 'row', gap: spacing.s },
  type: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    padding: spacing.s,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  chosen: { backgroundColor: Colors.textPrimary },
  typeLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  typeText: { flexShrink: 1 },
  note: {
    paddingHorizontal: spacing.s,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(128, 128, 140, 0.3)',
  },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  preview: { fontStyle: 'italic' },
})
