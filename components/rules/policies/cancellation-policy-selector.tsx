/*
 * Adds the notice period to the shared policy selector. The summary puts the period and the fee
 * into a sentence, and the sheet offers both for editing. `timePeriod` and `onTimeChange` are
 * taken out of the props first, so that the remaining terms can be spread into PolicySelector
 * unchanged.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { Chip } from '../../ui/buttons/chip'
import { counted } from '../wording'
import { FeeSettings, SheetSection } from './fee-fields'
import { PolicySelector, type PolicyTerms, Strong, Summary } from './policy-selector'
import { describeFee } from './use-fee-amount'

type Props = PolicyTerms & {
  /** A cancellation is late if it comes fewer than this many hours before the appointment. */
  timePeriod: number
  onTimeChange(hours: number): void
}

/**
 * Stored in hours whatever the label says: a week is 7 × 24 = 168 and two weeks are 14 × 24 = 336.
 */
const periods = [
  { hours: 24, label: '24 hours' },
  { hours: 48, label: '48 hours' },
  { hours: 168, label: '1 week' },
  { hours: 336, label: '2 weeks' },
]

/**
 * A stored period without a chip still gets a description: 168 reads "1 week", while 72 isn't in
 * the list and is worded by `counted`. In that case no chip is checked.
 */
const describePeriod = (hours: number) =>
  periods.find(period => period.hours === hours)?.label ?? counted(hours, 'hour')

/** What a late cancellation costs. */
export const CancellationPolicySelector = ({ timePeriod, onTimeChange, ...terms }: Props) => (
  <PolicySelector
    {...terms}
    title="Cancellation protection"
    hint="Charge for late cancellations"
    summary={
      <Summary>
        Clients must cancel <Strong>{describePeriod(timePeriod)}</Strong> before their appointment or they
        will be charged <Strong>{describeFee(terms.fee, 'the service price')}</Strong>.
      </Summary>
    }
    sheetTitle="Cancellation Settings"
  >
    {amount => (
      <>
        <SheetSection title="Cancellation Time Period">
          <View role="radiogroup" aria-label="Cancellation Time Period" style={styles.periods}>
            {periods.map(({ hours, label }) => (
              <Chip
                key={hours}
                role="radio"
                isSolid
                label={label}
                checked={hours === timePeriod}
                onPress={() => onTimeChange(hours)}
              />
            ))}
          </View>
        </SheetSection>
        <FeeSettings fee={terms.fee} amount={amount} onFeeChange={terms.onFeeChange} />
      </>
    )}
  </PolicySelector>
)

const styles = StyleSheet.create({
  periods: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
