import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { usePicker } from '@/hooks/use-choice'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { type Cents, formatMoney, fromDollars, type PaymentDiscount, toDollars } from '@/utils/money'
import { Chip } from '../ui/buttons/chip'
import { Field } from '../ui/fields/field'
import { FormScreen } from '../ui/forms/form-screen'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { ThemedText } from '../ui/text/themed-text'
import { type Amounts, percentText, readAmount, refuseDiscount } from './amounts'
import { DecimalField } from './decimal-field'

const presets = [10, 15, 25, 50, 75, 100]

function toDiscount(type: PaymentDiscount['type'], value: Cents): PaymentDiscount {
  return type === 'fixed' ? { type, value } : { type, value: toDollars(value) }
}

/** A discount on the bill, as a percentage or an amount. */
export function AddDiscountScreen() {
  const { asked, choose } = usePicker('/main/payment/add-discount')
  return asked ? <Discount {...asked} onApply={choose} /> : null
}

type Props = Pick<Amounts, 'subtotal' | 'limits'> & { onApply(discount: PaymentDiscount): void }

function Discount({ subtotal, limits, onApply }: Props) {
  const leave = useLeave()
  const [type, setType] = useState<PaymentDiscount['type']>('percentage')
  const [typed, setTyped] = useState('')
  const value = readAmount(typed)
  const isPercentage = type === 'percentage'

  const apply = () => {
    if (!value) return showAlert('Error', 'Please enter a valid discount value')
    const discount = toDiscount(type, value)
    const refusal = refuseDiscount(discount, limits)
    if (refusal) return showAlert('Invalid Discount', refusal)
    onApply(discount)
  }
  return (
    <SheetScreen
      leave={{ label: 'Cancel', onPress: leave }}
      action={{ label: 'Apply Discount', onPress: apply }}
    >
      <FormScreen isLow>
        <Field label="Discount Type">
          <View role="radiogroup" aria-label="Discount Type" style={styles.choices}>
            <Chip
              role="radio"
              icon="percent"
              label={limits.percent > 0 ? `Percentage • Up to ${percentText(limits.percent)}` : 'Percentage'}
              checked={isPercentage}
              onPress={() => setType('percentage')}
            />
            <Chip
              role="radio"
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
              : `Max discount: ${formatMoney(limits.fixed)} to keep total at least $0.50.`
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
            {formatMoney(isPercentage ? fromDollars((toDollars(subtotal) * toDollars(value)) / 100) : value)}{' '}
            off
          </ThemedText>
        )}
      </FormScreen>
    </SheetScreen>
  )
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  preview: { fontStyle: 'italic' },
})
