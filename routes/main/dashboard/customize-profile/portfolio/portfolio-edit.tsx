/*
 * Opens the editor for the portfolio photo whose id, turned into a number, is in the address.
 */
import { useLocalSearchParams } from 'expo-router'
import { PortfolioEditScreen } from '@/components/profile/portfolio/portfolio-edit'

export default function PortfolioEditRoute() {
  const { id } = useLocalSearchParams<{ id?: string }>()
  return <PortfolioEditScreen photoId={Number(id)} />
}
