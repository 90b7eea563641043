/*
 * Provides the pieces from which the policy sheets build their fee forms. A fee has two sides
 * here: `fee` is the value with its type, and `amount` is the state of the text field while she
 * types. Typing goes to `amount`, while a new type goes through `withType` and out by
 * `onFeeChange`, so the amount is validated again under the new type.
 */
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { FeeType } from '@/constants/enums'
import { spacing } from '@/constants/layout'
import { validateFeeAmount } from '@/utils/fees'
import { Dropdown } from '../../ui/fields/dropdown'
import { Field } from '../../ui/fields/field'
import { TextField } from '../../ui/fields/text-field'
import { ThemedText } from '../../ui/text/themed-text'
import type { FeeAmount } from './policy-selector'
import type { Fee } from './use-fee-amount'

/** Changes the type of a fee. An amount above 100 percent becomes 100 percent. */
export const withType = ({ amount }: Fee, type: string): Fee => ({
  type,
  amount: validateFeeAmount(amount, type),
})

/**
 * Widened to string because a Fee holds its type as a plain string, and the dropdown compares and
 * returns the same kind of value.
 */
const feeTypes = [
  { value: FeeType.PERCENTAGE as string, label: 'Percentage' },
  { value: FeeType.FLAT as string, label: 'Flat Fee' },
]

type AmountProps = { label: string; placeholder: string; fee: Fee; amount: FeeAmount }

/**
 * Doesn't report a fee itself: keystrokes go to `amount.type` and leaving the field calls
 * `amount.leave`. `fee` is needed just for the sign on the left.
 */
export const FeeAmountField = ({ label, placeholder, fee, amount }: AmountProps) => (
  <TextField
    label={label}
    placeholder={placeholder}
    inputMode="decimal"
    selectTextOnFocus
    left={<ThemedText aria-hidden>{fee.type === FeeType.PERCENTAGE ? '%' : '$'}</ThemedText>}
    value={amount.text}
    error={amount.problem}
    onChangeText={amount.type}
    onBlur={amount.leave}
  />
)

type FeeProps = { fee: Fee; amount: FeeAmount; onFeeChange(fee: Fee): void }

/** The amount and the type of a fee. */
export const FeeSettings = ({ fee, amount, onFeeChange }: FeeProps) => (
  <SheetSection title="Fee Settings">
    <View style={styles.row}>
      <View style={styles.amount}>
        <FeeAmountField label="Amount" placeholder="0" fee={fee} amount={amount} />
      </View>
      <View style={styles.type}>
        <Field label="Type">
          <Dropdown
            label="Type"
            options={feeTypes}
            value={fee.type}
            onChange={type => onFeeChange(withType(fee, type))}
          />
        </Field>
      </View>
    </View>
  </SheetSection>
)

export const SheetSection = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.section}>
    <ThemedText role="heading" weight="700">
      {title}
    </ThemedText>
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: spacing.m },
  row: { flexDirection: 'row', gap: spacing.m },
  amount: { flex: 1 },
  type: { flex: 1.5 },
})
