import { Tabs } from 'expo-router'
import { CommonActions } from 'expo-router/react-navigation'
import { ScreenBoundary } from '../ui/screens/screen-boundary'
import { CustomTabBar } from './custom-tab-bar'
import { tabs } from './tabs'

export function TabLayout() {
  return (
    <Tabs
      screenLayout={screen => <ScreenBoundary {...screen} />}
      screenOptions={{ headerShown: false, lazy: true }}
      screenListeners={({ route, navigation }) => ({
        // What covers a tab also covers the tab bar, so only a link leads from there to another tab. It closes then:
        // otherwise, the next link to this tab would open its first screen once more on top, without the bar.
        blur() {
          const state = navigation.getState()
          const isLeft = ({ key }: { key: string }) => key === route.key
          if (!state.routes.find(isLeft)?.state?.index) return
          const routes = state.routes.map(tab =>
            isLeft(tab) ? { ...tab, state: { routes: [{ name: 'index' }] } } : tab,
          )
          navigation.dispatch(CommonActions.reset({ ...state, routes }))
        },
      })}
      tabBar={props => <CustomTabBar {...props} />}
    >
      {tabs.map(({ name, title }) => (
        <Tabs.Screen key={name} name={name} options={{ title }} />
      ))}
    </Tabs>
  )
}
