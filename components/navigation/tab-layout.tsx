import { Tabs } from 'expo-router'
import { ScreenBoundary } from '../ui/screens/screen-boundary'
import { CustomTabBar } from './custom-tab-bar'
import { tabs } from './tabs'

export function TabLayout() {
  return (
    <Tabs
      screenLayout={screen => <ScreenBoundary {...screen} />}
      screenOptions={{ headerShown: false, lazy: true }}
      tabBar={props => <CustomTabBar {...props} />}
    >
      {tabs.map(({ name, title }) => (
        <Tabs.Screen key={name} name={name} options={{ title }} />
      ))}
    </Tabs>
  )
}
