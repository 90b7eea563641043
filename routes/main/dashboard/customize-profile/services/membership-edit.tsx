/*
 * Opens the editor for a membership, whose id may have either spelling in the address;
 * `membershipId` goes first.
 */
import { useLocalSearchParams } from 'expo-router'
import { MembershipEditScreen } from '@/components/menu/forms/membership-edit'

export default function MembershipEditRoute() {
  const { membershipId, membership_id } = useLocalSearchParams<Record<string, string>>()
  return <MembershipEditScreen membershipId={membershipId ?? membership_id} />
}
