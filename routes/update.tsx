/*
 * Shows the update screen with what the address says about the versions.
 */
import { useLocalSearchParams } from 'expo-router'
import { UpdateScreen } from '@/components/start/update-screen'

export default function UpdateRoute() {
  // A version that is missing from the address counts as 1.0.0.
  const {
    isForced,
    currentVersion = '1.0.0',
    requiredVersion = '1.0.0',
  } = useLocalSearchParams<{ isForced?: string; currentVersion?: string; requiredVersion?: string }>()
  // Only the exact text 'true' makes the update a forced one; 'TRUE' or '1' doesn't.
  return (
    <UpdateScreen
      isForced={isForced === 'true'}
      currentVersion={currentVersion}
      requiredVersion={requiredVersion}
    />
  )
}
