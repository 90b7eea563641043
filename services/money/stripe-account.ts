import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

/** Her account at Stripe and how far it is; null while she has none. */
export const fetchStripeAccount = (userId: string): Promise<Row<'stripe_accounts'> | null> =>
  operationsOf('stripeAccount')('fetchStripeAccount', { userId }, async () => {
    const { data } = await supabase
      .from('stripe_accounts')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Whether her settings may count on card payments. */
export const isAccountReady = (account: Row<'stripe_accounts'> | null): boolean =>
  Boolean(account?.details_submitted && account.charges_enabled)
