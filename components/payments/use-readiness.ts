import { useQuery } from '@tanstack/react-query'
import { useLastAnswer } from '@/hooks/data/last-answer'
import { identityQuery, stripeAccountQuery } from '@/hooks/data/stripe-account'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { isAccountReady } from '@/services/money/stripe-account'

/** She may complete a missing step elsewhere at any time, so it is read again whenever she comes back. */
const freshFor = (isDone?: boolean | null) => (isDone ? 60_000 : 0)

/**
 * Whether her payments are set up and her identity is verified. Each is undefined while we don't know. `isRestricted` is
 * true if Stripe has stopped her card payments since.
 */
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
  const account = useQuery({
    ...stripeAccountQuery(userId),
    staleTime: ({ state }) => freshFor(isAccountReady(state.data ?? null)),
  })
  useRefreshOnReturn(userQuery(userId).queryKey)
  useRefreshOnReturn(stripeAccountQuery(userId).queryKey)
  useRefreshOnReturn(identityQuery(userId).queryKey)

  const isEnabled = user.data === undefined ? undefined : user.data?.stripe_enabled === true
  return {
    isEnabled: useLastAnswer(userQuery(userId), isEnabled).data,
    isVerified: useLastAnswer(identityQuery(userId), identity.data?.verified).data,
    isRestricted: isEnabled === true && account.data !== undefined && !isAccountReady(account.data),
    error: user.error ?? identity.error,
    refetch: () => Promise.all([user.refetch(), identity.refetch(), account.refetch()]),
  }
}
