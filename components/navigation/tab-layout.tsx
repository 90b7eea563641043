import { Tabs } from 'expo-router'
import { CustomTabBar } from './custom-tab-bar'
import { tabs } from './tabs'

export function TabLayout() {
  return (
    <Tabs screenOptions={{ headerShown: false, lazy: true }} tabBar={props => <CustomTabBar {...props} />}>
      {tabs.map(({ name, title }) => (
        <Tabs.Screen key={name} name={name} options={{ title }} />
      ))}
    </Tabs>
  )
}
