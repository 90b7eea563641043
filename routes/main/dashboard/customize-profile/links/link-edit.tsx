/*
 * Opens the editor for the link whose id, turned into a number, is in the address.
 */
import { useLocalSearchParams } from 'expo-router'
import { LinkEditScreen } from '@/components/profile/links/link-form'

export default function LinkEditRoute() {
  const { id } = useLocalSearchParams<{ id?: string }>()
  return <LinkEditScreen linkId={Number(id)} />
}
