import { queryOptions, useQuery } from '@tanstack/react-query'
import { fetchStripeIdentityStatus, lastVerdict } from '@/services/money/identity'
import { fetchStripeAccount, isAccountReady } from '@/services/money/stripe-account'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { kept, useLastAnswer } from './last-answer'
import { queryClient } from './query-client'
import { setupProgressQuery } from './setup'
import { userQuery } from './user'

export const stripeAccountQuery = (userId: string) =>
  queryOptions({ queryKey: ['stripeAccount', userId], queryFn: () => fetchStripeAccount(userId) })

/** Whether Stripe has verified her identity. */
export const identityQuery = (userId: string) =>
  kept(
    queryOptions({
      queryKey: ['stripeIdentity', userId],
      queryFn: () => fetchStripeIdentityStatus(userId),
    }),
    lastVerdict,
  )

/** How far she has got with setting up card payments. It is read anew each time, since she does most of it at Stripe. */
export const paymentSetupQuery = (userId: string) =>
  queryOptions({
    queryKey: ['paymentSetup', userId],
    async queryFn() {
      const [identity, account] = await Promise.all([
        queryClient.fetchQuery({ ...identityQuery(userId), staleTime: 0 }),
        queryClient.fetchQuery({ ...stripeAccountQuery(userId), staleTime: 0 }),
      ])
      // The payments tab goes by a flag in her row, which may lag behind. The setup check corrects it.
      if (identity.verified && isAccountReady(account)) {
        await queryClient.fetchQuery(setupProgressQuery(userId))
        await queryClient.fetchQuery({ ...userQuery(userId), staleTime: 0 })
      }
      return { account, isVerified: identity.verified }
    },
    staleTime: 0,
    gcTime: 0,
    retry: false,
  })

/** Whether she may charge clients. Undefined until the first answer, and false when that fails. */
export function useIdentityVerified(userId: string): boolean | undefined {
  const query = identityQuery(userId)
  useRefreshOnReturn(query.queryKey)
  const { data, isError } = useQuery(query)
  const { data: isVerified } = useLastAnswer(query, data?.verified)
  return isVerified ?? (isError ? false : undefined)
}
