/*
 * Hands the tab in the address to the news screen just as it came, even as a list.
 */
import { useLocalSearchParams } from 'expo-router'
import { NewFeaturesScreen } from '@/components/help/new-features-screen'

export default function NewsRoute() {
  const { tab } = useLocalSearchParams<{ tab?: string | string[] }>()
  return <NewFeaturesScreen tab={tab} />
}
