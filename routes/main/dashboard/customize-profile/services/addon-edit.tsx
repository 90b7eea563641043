/*
 * Opens the editor for the add-on in the address; if that is a list, its first entry counts.
 */
import { useLocalSearchParams } from 'expo-router'
import { AddOnEditScreen } from '@/components/menu/forms/add-on-edit'

export default function AddOnEditRoute() {
  const { addOnId } = useLocalSearchParams<{ addOnId?: string | string[] }>()
  return <AddOnEditScreen addOnId={[addOnId].flat()[0]} />
}
