/*
 * Opens the editor for the form whose id is in the address.
 */
import { useLocalSearchParams } from 'expo-router'
import { FormsEditScreen } from '@/components/forms/form-editor'

export default function FormsEditRoute() {
  const { formId } = useLocalSearchParams<{ formId?: string }>()
  return <FormsEditScreen formId={formId} />
}
