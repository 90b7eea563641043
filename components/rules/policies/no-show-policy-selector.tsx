import { FeeSettings } from './fee-fields'
import { PolicySelector, type PolicyTerms, Strong, Summary } from './policy-selector'
import { describeFee } from './use-fee-amount'

/** What clients pay if they don't show up. */
export const NoShowPolicySelector = (terms: PolicyTerms) => (
  <PolicySelector
    {...terms}
    title="No-show protection"
    hint="Charge if clients skip appointments"
    summary={
      <Summary>
        Clients who do not show up for their appointment will be charged{' '}
        <Strong>{describeFee(terms.fee, 'service price')}</Strong>.
      </Summary>
    }
    sheetTitle="No-Show Settings"
  >
    {amount => <FeeSettings fee={terms.fee} amount={amount} onFeeChange={terms.onFeeChange} />}
  </PolicySelector>
)
