/*
 * Hands the section in the address, if there is one, to the screen that customizes the profile.
 */
import { useLocalSearchParams } from 'expo-router'
import { CustomizeProfileScreen } from '@/components/profile/customize-profile-screen'

export default function CustomizeProfileRoute() {
  const { section } = useLocalSearchParams<{ section?: string }>()
  return <CustomizeProfileScreen section={section} />
}
