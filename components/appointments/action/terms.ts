import type { ChargeKind } from '@/services/appointments/charges'
import type { Row } from '@/services/backend/supabase'

const columns = {
  deposit: { terms: 'deposit', text: 'deposit_policy' },
  'no-show': { terms: 'noshow', text: 'no_show_policy' },
  'late-cancellation': { terms: 'cancellation', text: 'cancellation_policy' },
} as const

/** What her policies say about one kind of charge. If she has no policies, there is no charge. */
export function termsOf(policies: Row<'policies'> | null, kind: ChargeKind) {
  const { terms, text } = columns[kind]
  return {
    isOn: policies?.[`${terms}_enabled`] ?? false,
    /** In percent or dollars, depending on `feeType`. Null if she hasn't set an amount. */
    amount: policies?.[`${terms}_fee_amount`] || null,
    feeType: policies?.[`${terms}_fee_type`] ?? 'percentage',
    text: policies?.[text] || null,
  }
}

export type Terms = ReturnType<typeof termsOf>
