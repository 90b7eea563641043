/*
 * Opens one subscriber of a membership from the ids in the address, which may come in several
 * shapes.
 */
import { useLocalSearchParams } from 'expo-router'
import { MembershipSubscriberDetailScreen } from '@/components/memberships/subscriber-screen'
import { isRecord, parseJson } from '@/utils/records'

/** A link may hold the whole subscriber: only the subscription's id counts. */
export default function MembershipSubscriberDetailRoute() {
  const params = useLocalSearchParams<Record<string, string>>()
  const given = parseJson(params.subscriber)
  // If the parameter doesn't hold a record, both ids are undefined and the separate parameter
  // below counts.
  const { stripe_subscription_id, subscription_id } = isRecord(given) ? given : {}
  // The ids in the record go before `subscriptionId` in the address.
  const subscriptionId = stripe_subscription_id ?? subscription_id ?? params.subscriptionId
  // A client id that is missing, zero or not a number becomes undefined, whereas a missing
  // membership id becomes an empty string.
  return (
    <MembershipSubscriberDetailScreen
      membershipId={params.membershipId ?? ''}
      subscriber={{
        subscriptionId: subscriptionId ? String(subscriptionId) : undefined,
        clientId: Number(params.clientId ?? params.client_id) || undefined,
      }}
    />
  )
}
