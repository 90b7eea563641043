import { queryOptions, useQuery } from '@tanstack/react-query'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { fetchStripeIdentityStatus } from '@/services/money/identity'
import { fetchStripeAccount } from '@/services/money/stripe-account'
import { useRefreshOnReturn } from '../use-refresh-on-return'

export const stripeAccountQuery = (userId: string) =>
  queryOptions({ queryKey: ['stripeAccount', userId], queryFn: () => fetchStripeAccount(userId) })

/** Whether Stripe knows who she is. */
export const identityQuery = (userId: string) =>
  queryOptions({
    queryKey: ['stripeIdentity', userId],
    async queryFn() {
      const status = await fetchStripeIdentityStatus(userId)
      void writeEntry(lastVerdict, status.verified)
      return status
    },
  })

/** Where the phone keeps the last answer, until there is a new one. */
const lastVerdict = 'stripeIdentityVerified'

/** Whether clients may be charged: undefined while that is being read for the first time, false when it can't be read. */
export function useIdentityVerified(userId: string): boolean | undefined {
  const query = identityQuery(userId)
  useRefreshOnReturn(query.queryKey)
  const { data, isError } = useQuery(query)
  const { data: last } = useQuery({
    queryKey: ['lastStripeIdentity', userId],
    queryFn: async () => (await readEntry(lastVerdict)) ?? null,
    gcTime: 0,
  })
  if (data) return data.verified
  if (typeof last === 'boolean') return last
  return isError ? false : undefined
}
