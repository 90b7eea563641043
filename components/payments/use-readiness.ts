import { queryOptions, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { identityQuery } from '@/hooks/data/stripe-account'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { readEntry, writeEntry } from '@/services/backend/device-store'

/** What the phone has seen last. It only counts until her row is read. */
const notedQuery = (userId: string) =>
  queryOptions({
    queryKey: ['notedReadiness', userId],
    queryFn: async () => ({
      isEnabled: await readEntry('stripeEnabled'),
      isVerified: await readEntry('stripeIdentityVerified'),
    }),
    staleTime: Number.POSITIVE_INFINITY,
  })

const asFlag = (value: unknown) => (typeof value === 'boolean' ? value : undefined)

/** What is still missing may be done elsewhere at any moment, so it is read anew whenever she comes back. */
const freshFor = (isDone?: boolean | null) => (isDone ? 60_000 : 0)

/** Whether her payments are set up and her identity is verified: undefined as long as nobody knows. */
export function useReadiness() {
  const userId = useUserId()
  const user = useQuery({
    ...userQuery(userId),
    staleTime: ({ state }) => freshFor(state.data?.stripe_enabled),
  })
  const identity = useQuery({
    ...identityQuery(userId),
    staleTime: ({ state }) => freshFor(state.data?.verified),
  })
  const { data: noted } = useQuery(notedQuery(userId))
  useRefreshOnReturn(userQuery(userId).queryKey)
  useRefreshOnReturn(identityQuery(userId).queryKey)

  const readEnabled = user.data === undefined ? undefined : user.data?.stripe_enabled === true
  const readVerified = identity.data?.verified
  useEffect(() => {
    if (readEnabled !== undefined) void writeEntry('stripeEnabled', readEnabled)
    if (readVerified !== undefined) void writeEntry('stripeIdentityVerified', readVerified)
  }, [readEnabled, readVerified])

  return {
    isEnabled: readEnabled ?? asFlag(noted?.isEnabled),
    isVerified: readVerified ?? asFlag(noted?.isVerified),
    error: user.error ?? identity.error,
    refetch: () => Promise.all([user.refetch(), identity.refetch()]),
  }
}
