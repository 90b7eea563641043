/*
 * Reads how far a user's Stripe identity check has come, and starts a new check. The status comes
 * from her row in `users` and is flattened into one record, while the session comes from the
 * server. Both calls run through the same `operation` wrapper, so a failed query or a refused
 * session rejects instead of giving an empty result.
 */
import { identityStatusOf, resolveStripeIdentityStatus } from '@/utils/identity'
import { configService } from '../backend/configuration'
import { keptUnder } from '../backend/last-answer'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

export type StripeIdentityStatus = {
  verified: boolean
  status: string | null
  error_code: string | null
  error_reason: string | null
  updated_at: string | null
  session_id: string | null
}

const operation = operationsOf('stripeIdentityBackend')

/** The phone only remembers whether she is verified. */
export const lastVerdict = keptUnder<StripeIdentityStatus, boolean>(
  'stripeIdentityVerified',
  stored => (typeof stored === 'boolean' ? stored : undefined),
  ({ verified }) => verified,
)

/** Somebody without a row isn't verified. */
export const fetchStripeIdentityStatus = (userId: string): Promise<StripeIdentityStatus> =>
  operation('fetchStripeIdentityStatus', { userId }, async () => {
    const { data: user } = await supabase
      .from('users')
      .select(
        'stripe_identity, stripe_identity_status, stripe_identity_error_code, stripe_identity_error_reason, stripe_identity_updated_at, stripe_identity_session_id',
      )
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    // Without a row `user` is null, so `status` is null and the optional chaining turns the other
    // columns into null too.
    return {
      verified: resolveStripeIdentityStatus(user),
      status: user && identityStatusOf(user),
      error_code: user?.stripe_identity_error_code ?? null,
      error_reason: user?.stripe_identity_error_reason ?? null,
      updated_at: user?.stripe_identity_updated_at ?? null,
      session_id: user?.stripe_identity_session_id ?? null,
    }
  })

/** Starts an identity check and returns the address of its page. From there she comes back to `returnUrl`. */
export const createIdentityVerificationSession = (userId: string, returnUrl: string) =>
  operation('createIdentityVerificationSession', { userId }, async () => {
    // The configured path goes first. An empty one falls back to the fixed path because of `||`.
    const path = await configService.getString('stripe_identity_session_endpoint')
    const reply = await callMakerApi(path || '/stripe/identity/session', {
      body: { user_id: userId, return_url: returnUrl },
    })
    // This comes before the address is read, so a reply with both an error and an address opens
    // nothing.
    if (reply.error) throw new Error(String(reply.error))
    // The address may come in either field, and `url` wins when both are filled.
    const url = reply.url || reply.verification_url
    if (typeof url !== 'string') throw new Error('Verification URL not found')
    return { url }
  })
