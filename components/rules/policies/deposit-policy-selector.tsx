/*
 * Fills the shared policy selector with the wording and the sheet for deposits. PolicySelector
 * passes an `amount` object to the function below, which carries the text and the problem of the
 * amount field. The fee itself comes from the terms, and changes to it leave through
 * `onFeeChange`. The type of the fee decides the field's label and placeholder and whether the
 * presets are shown.
 */
import { StyleSheet, View } from 'react-native'
import { FeeType } from '@/constants/enums'
import { spacing } from '@/constants/layout'
import { Button } from '../../ui/buttons/button'
import { Chip } from '../../ui/buttons/chip'
import { Field } from '../../ui/fields/field'
import { ThemedText } from '../../ui/text/themed-text'
import { FeeAmountField, SheetSection, withType } from './fee-fields'
import { PolicySelector, type PolicyTerms, Strong, Summary } from './policy-selector'
import { describeFee } from './use-fee-amount'

/**
 * Apart from `type`, these fields are spread straight into Button, so their names have to match
 * its props. `as const` keeps the icon names as literal types instead of plain strings.
 */
const types = [
  { type: FeeType.PERCENTAGE, label: 'Percentage', icon: 'percent' },
  { type: FeeType.FLAT, label: 'Flat Fee', icon: 'dollar-sign' },
] as const

/** The deposit that clients pay in advance. */
export function DepositPolicySelector(terms: PolicyTerms) {
  const { fee, onFeeChange } = terms
  // The presets depend on this, since 25 to 100 are meant as percentages and would be read as sums
  // of money under a flat fee.
  const isPercentage = fee.type === FeeType.PERCENTAGE
  return (
    <PolicySelector
      {...terms}
      title="Require deposit"
      hint="Collect funds before appointments"
      summary={
        <View style={styles.summary}>
          <Summary>
            Clients must pay a deposit of <Strong>{describeFee(fee, 'service price')}</Strong>
          </Summary>
          <ThemedText type="small" color="error">
            Warning: deposits are currently non-refundable.
          </ThemedText>
        </View>
      }
      sheetTitle="Deposit Settings"
    >
      {amount => (
        <>
          <SheetSection title="Deposit Type">
            <View role="radiogroup" aria-label="Deposit Type" style={styles.types}>
              {types.map(({ type, ...button }) => (
                <Button
                  key={type}
                  {...button}
                  role="radio"
                  checked={type === fee.type}
                  kind={type === fee.type ? 'primary' : 'secondary'}
                  onPress={() => onFeeChange(withType(fee, type))}
                  style={styles.type}
                />
              ))}
            </View>
          </SheetSection>
          <FeeAmountField
            label={isPercentage ? 'Percentage (%)' : 'Amount ($)'}
            placeholder={isPercentage ? 'Enter percentage' : '$0.00'}
            fee={fee}
            amount={amount}
          />
          {isPercentage && (
            <Field label="Quick Select">
              <View role="radiogroup" aria-label="Quick Select" style={styles.presets}>
                {[25, 50, 75, 100].map(percent => (
                  <Chip
                    key={percent}
                    role="radio"
                    label={`${percent}%`}
                    checked={percent === fee.amount}
                    onPress={() => {
                      // The field shows `amount.text` and not `fee.amount`, so a preset has to
                      // reset that side as well as report the new fee. Without it, text typed
                      // earlier could stand beside a different amount.
                      amount.reset()
                      onFeeChange({ ...fee, amount: percent })
                    }}
                  />
                ))}
              </View>
            </Field>
          )}
        </>
      )}
    </PolicySelector>
  )
}

const styles = StyleSheet.create({
  summary: { gap: spacing.xs },
  types: { flexDirection: 'row', gap: spacing.s },
  type: { flex: 1, paddingHorizontal: spacing.s },
  presets: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
