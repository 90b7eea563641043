/*
 * Names the steps of the payment setup and picks the one that fits her account and identity.
 */
import type { Row } from '@/services/backend/supabase'

/**
 * The order counts: the header shows a step's position in this list plus one.
 */
export const steps = ['intro', 'account-type', 'business-details', 'identity'] as const
export type Step = (typeof steps)[number]

type Account = Pick<Row<'stripe_accounts'>, 'details_submitted' | 'charges_enabled' | 'payouts_enabled'>

/** The step where she continues, going by what Stripe knows about her. */
export function placeOf(account: Account | null, isVerified: boolean): Step | 'incomplete' | 'completed' {
  if (!account) return 'intro'
  if (!account.details_submitted) return 'incomplete'
  // Asked before charges and payouts, so she proves her identity first.
  if (!isVerified) return 'identity'
  return account.charges_enabled && account.payouts_enabled ? 'completed' : 'incomplete'
}
