import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { saidOr } from '../backend/request'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('stripeAccount')

/** Her Stripe account and how far its setup has got; null if she has none. */
export const fetchStripeAccount = (userId: string): Promise<Row<'stripe_accounts'> | null> =>
  operation('fetchStripeAccount', { userId }, async () => {
    const { data } = await supabase
      .from('stripe_accounts')
      .select()
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data
  })

/** Whether clients can pay her by card. */
export const isAccountReady = (account: Row<'stripe_accounts'> | null): boolean =>
  Boolean(account?.details_submitted && account.charges_enabled)

type CreateStripeAccountRequest = {
  user_id: string
  email?: string
  username: string | null
  /** What she offers. */
  bio: string
  /** Appears on her clients' card statements. */
  businessName: string
  type: 'individual' | 'company'
}

/** Fails if she has no row. */
export const fetchUsername = (userId: string) =>
  operation('fetchUsername', { userId }, async () => {
    const { data } = await supabase
      .from('users')
      .select('username')
      .eq('user_id', userId)
      .single()
      .throwOnError()
    return data
  })

/** Returns the id of her new account. Can be repeated after any failure: the server never creates a second one. */
export const createStripeAccount = (request: CreateStripeAccountRequest): Promise<string> =>
  operation('createStripeAccount', { userId: request.user_id, account_type: request.type }, async () => {
    const { account, error } = await callMakerApi('/stripe/createAccount', { body: request })
    if (typeof account !== 'string' || !account || error) {
      throw new Error(String(error || 'Failed to create Stripe account'))
    }
    await supabase
      .from('stripe_accounts')
      .upsert(
        {
          user_id: request.user_id,
          account_id: account,
          details_submitted: false,
          charges_enabled: false,
          payouts_enabled: false,
        },
        { onConflict: 'user_id', ignoreDuplicates: true },
      )
      .throwOnError()
    const stored = await fetchStripeAccount(request.user_id)
    if (!stored?.account_id) throw new Error('Failed to create Stripe account')
    return stored.account_id
  })

/** Returns the address of Stripe's page where she completes her account. */
export const getAccountLinkUrl = (accountId: string): Promise<string> =>
  operation('getAccountLinkUrl', { account_id: accountId }, async () => {
    const failure = 'Failed to get account link'
    const { url, error } = await callMakerApi('/stripe/createAccountLink', {
      body: { account: accountId },
      describe: saidOr(failure),
    })
    if (typeof url !== 'string' || !url || error) throw new Error(String(error || failure))
    return url
  })
