import { queryOptions } from '@tanstack/react-query'
import { fetchStripeIdentityStatus } from '@/services/money/identity'
import { fetchStripeAccount } from '@/services/money/stripe-account'

export const stripeAccountQuery = (userId: string) =>
  queryOptions({ queryKey: ['stripeAccount', userId], queryFn: () => fetchStripeAccount(userId) })

/** Whether Stripe knows who she is. */
export const identityQuery = (userId: string) =>
  queryOptions({ queryKey: ['stripeIdentity', userId], queryFn: () => fetchStripeIdentityStatus(userId) })
