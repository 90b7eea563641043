import { queryOptions } from '@tanstack/react-query'
import { cancelSubscription } from '@/services/menu/memberships'
import { isSameSubscriber, type SubscriberRecord } from '@/services/menu/subscriber-records'
import {
  fetchSubscriber,
  fetchSubscribers,
  type SubscriberKey,
  type Subscribers,
} from '@/services/menu/subscribers'
import { queryClient } from './query-client'

const allOf = (userId: string, membershipId: string) => ['subscribers', userId, membershipId]

/** Everybody who subscribes to one of her plans. It is read again whenever the list opens. */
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

/** One subscriber. It starts with what the list knows, and keeps that when the read fails. */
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

/** Ends a subscription now or, with `atPeriodEnd`, after the time that is already paid. */
export async function endSubscription(
  userId: string,
  membershipId: string,
  subscriber: SubscriberRecord,
  atPeriodEnd: boolean,
): Promise<void> {
  const end = (one: SubscriberRecord): SubscriberRecord => ({
    ...one,
    cancel_at_period_end: atPeriodEnd,
    status: atPeriodEnd ? one.status : 'canceled',
  })
  try {
    await cancelSubscription(userId, membershipId, subscriber, atPeriodEnd)
    queryClient.setQueryData(
      subscribersQuery(userId, membershipId).queryKey,
      held =>
        held && { ...held, list: held.list.map(one => (isSameSubscriber(one, subscriber) ? end(one) : one)) },
    )
  } finally {
    // Even a failed request may have ended it.
    void queryClient.invalidateQueries({ queryKey: allOf(userId, membershipId) })
  }
}
