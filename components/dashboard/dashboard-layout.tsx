/*
 * Gives the dashboard's screens a shared transparent header. Their content starts underneath it,
 * so they must leave room at the top themselves.
 */
import { Colors } from '@/constants/colors'
import { Stack } from '../ui/screens/stack'
import { Header } from './header'

/** The stack inside the dashboard's tab. */
export function DashboardLayout() {
  return (
    <Stack
      screenOptions={{
        headerShown: true,
        header: () => <Header />,
        headerTransparent: true,
        contentStyle: { backgroundColor: Colors.backgroundTertiary },
      }}
    />
  )
}
