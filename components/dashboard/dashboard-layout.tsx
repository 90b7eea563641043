import { Stack } from 'expo-router'
import { Colors } from '@/constants/colors'
import { Header } from './header'

/** The stack inside the dashboard's tab. */
export function DashboardLayout() {
  return (
    <Stack
      screenOptions={{
        header: () => <Header />,
        headerTransparent: true,
        contentStyle: { backgroundColor: Colors.backgroundTertiary },
      }}
    />
  )
}
