import { queryOptions } from '@tanstack/react-query'
import {
  fetchSubscriber,
  fetchSubscribers,
  type SubscriberKey,
  type Subscribers,
} from '@/services/menu/subscribers'
import { queryClient } from './query-client'

const allOf = (userId: string, membershipId: string) => ['subscribers', userId, membershipId]

/** Everybody who subscribes to one of her plans. Every opening reads it afresh. */
export const subscribersQuery = (userId: string, membershipId: string) => {
  const queryKey = [...allOf(userId, membershipId), 'all']
  return queryOptions({
    queryKey,
    queryFn: () =>
      fetchSubscribers(userId, membershipId, queryClient.getQueryData<Subscribers>(queryKey) ?? undefined),
    staleTime: 0,
    gcTime: 0,
  })
}

/** One of them. Until the answer is there, the list tells what it knows. */
export const subscriberQuery = (userId: string, membershipId: string, key: SubscriberKey) =>
  queryOptions({
    queryKey: [...allOf(userId, membershipId), key],
    queryFn: () => fetchSubscriber(userId, membershipId, key),
    placeholderData: () =>
      queryClient
        .getQueryData(subscribersQuery(userId, membershipId).queryKey)
        ?.list.find(
          ({ id, stripe_subscription_id }) =>
            key.subscriptionId && [id, stripe_subscription_id].includes(key.subscriptionId),
        ),
    staleTime: 0,
    gcTime: 0,
  })

/** Call it when a subscription may have changed. */
export const refreshSubscribers = (userId: string, membershipId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId, membershipId) })
