import { queryOptions } from '@tanstack/react-query'
import type { SubscriberRecord } from '@/services/menu/subscriber-records'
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

/** One of them. It begins with what the list knows, which also stays when the read fails. */
export const subscriberQuery = (userId: string, membershipId: string, key: SubscriberKey) => {
  const queryKey = [...allOf(userId, membershipId), key]
  return queryOptions({
    queryKey,
    queryFn: () =>
      fetchSubscriber(userId, membershipId, key, queryClient.getQueryData<SubscriberRecord>(queryKey)),
    initialData: () =>
      queryClient
        .getQueryData(subscribersQuery(userId, membershipId).queryKey)
        ?.list.find(
          ({ id, stripe_subscription_id }) =>
            key.subscriptionId && [id, stripe_subscription_id].includes(key.subscriptionId),
        ),
    staleTime: 0,
    gcTime: 0,
  })
}

/** Call it when a subscription may have changed. */
export const refreshSubscribers = (userId: string, membershipId: string): Promise<void> =>
  queryClient.invalidateQueries({ queryKey: allOf(userId, membershipId) })
