import { useLocalSearchParams } from 'expo-router'
import { MembershipSubscribersScreen } from '@/components/memberships/subscribers-screen'
import { isRecord, parseJson } from '@/utils/records'

/** A link may hold the whole plan: only its id counts. */
export default function MembershipSubscribersRoute() {
  const { membershipId, membership } = useLocalSearchParams<Record<string, string>>()
  const given = parseJson(membership)
  const id = membershipId ?? (isRecord(given) ? given.membership_id : '')
  return <MembershipSubscribersScreen membershipId={String(id)} />
}
