/*
 * Opens the editor for the package in the address. The id '12' becomes 12, and a missing one NaN.
 */
import { useLocalSearchParams } from 'expo-router'
import { PackageEditScreen } from '@/components/menu/forms/package-edit'

export default function PackageEditRoute() {
  const { packageId } = useLocalSearchParams<{ packageId?: string }>()
  return <PackageEditScreen packageId={Number.parseInt(String(packageId), 10)} />
}
